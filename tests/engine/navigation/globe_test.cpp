/*
 * Builds a globe of triangles and checks that paths over it have the right length, go around gaps
 * and are followed in time. ScanGlobe enters its graph in PathGraph::All(), where the seeker finds
 * it without being told. The first tests ask a graph directly; the last one goes through seeker,
 * frame loop and follower.
 */
#include <random>

#include <gtest/gtest.h>

#include "engine/navigation/globe/path_follower.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Engine {
namespace {

constexpr float globeRadius = 50;
// Away from the origin, so that mixing up positions of the mesh with those of the world shows in
// the results.
constexpr Vector3 globeCenter{100, 0, 0};

// Gives a unit vector from degrees; longitude 0 and latitude 0 are forward, and longitude 90 is
// right.
Vector3 Towards(float longitude, float latitude) {
  return FromAngles({-latitude, longitude, 0}) * forward;
}

// Of squares of 10 degrees, with each corner several times.
PathGraph& ScanGlobe(const std::function<bool(int longitude, int latitude)>& isSea) {
  const auto mesh = std::make_shared<TriangleMesh>();
  for (int longitude = 0; longitude < 360; longitude += 10) {
    for (int latitude = -90; latitude < 90; latitude += 10) {
      if (isSea(longitude, latitude)) continue;
      // Two triangles for each square, sharing a diagonal but no vertices: the scan has to
      // recognise equal corners as neighbours. The remainder by 360 gives the last column exactly
      // the corners of the first, so no seam stays open.
      for (const auto& [east, north] : {std::pair(0, 0), {10, 0}, {10, 10}, {0, 0}, {10, 10}, {0, 10}}) {
        mesh->Indices.push_back(static_cast<uint32_t>(mesh->Vertices.size()));
        mesh->Vertices.push_back(Towards((longitude + east) % 360, latitude + north) * globeRadius);
      }
    }
  }
  // The list shares ownership, so the returned reference stays good while the graph is in it.
  PathGraph& graph = *PathGraph::All().emplace_back(std::make_shared<PathGraph>());
  graph.Mesh = mesh;
  graph.Offset = globeCenter;
  graph.Scan();
  return graph;
}

TEST(PathGraph, FindsGreatCirclesAllOverAGlobe) {
  const PathGraph& graph = ScanGlobe([](int, int) { return false; });
  std::mt19937 random(3);
  for (int trial = 0; trial < 12; ++trial) {
    // 85.0 makes this a floating point subtraction; with 85 the unsigned result would wrap below
    // zero. Latitudes run from -85 to 84.
    const Vector3 from = Towards(random() % 360, random() % 170 - 85.0),
                  to = Towards(random() % 360, random() % 170 - 85.0);
    const SurfacePath path = graph.FindPath(globeCenter + from * globeRadius, globeCenter + to * globeRadius);
    const float arc = std::acos(glm::dot(from, to)) * globeRadius;
    EXPECT_NEAR(path.TotalLength(), arc, arc * 0.015 + 0.05) << trial;
    // Flat triangles dip below the sphere. The middle of a square's diagonal near the equator lies
    // about 50 * (1 - cos 7°), or 0.38, too deep, just within the 0.4.
    for (const Vector3 point : path.Points) EXPECT_NEAR(glm::distance(point, globeCenter), globeRadius, 0.4);
  }
}

TEST(PathGraph, LeadsAroundASeaAndEndsAtTheShoreBeforeAnIsland) {
  // The sea is a full ring from latitude 60 to 70, which cuts off the cap around the pole, and a
  // bar from longitude 20 to 30 that ends at latitudes -30 and 30.
  const PathGraph& graph = ScanGlobe([](int longitude, int latitude) {
    return latitude == 60 || (longitude == 20 && latitude >= -30 && latitude < 30);
  });
  const auto at = [](float longitude, float latitude) {
    return globeCenter + Towards(longitude, latitude) * globeRadius;
  };
  // The length of one degree on the surface, about 0.87. The straight way would take 40 of them;
  // around an end of the bar it is about 33 + 9 + 33.
  const float degree = glm::radians(globeRadius);
  EXPECT_NEAR(graph.FindPath(at(5, 0), at(45, 0)).TotalLength(), 78 * degree, 6 * degree);
  EXPECT_LT(glm::distance(graph.FindPath(at(90, 0), at(90, 80)).Points.back(), at(90, 60)), 1.5);
  EXPECT_THROW(PathGraph().Scan(), std::invalid_argument);
}

TEST(PathFollower, GetsItsLastPathInTheNextFrameAndArrivesInTime) {
  ScanGlobe([](int, int) { return false; });
  GameObject& avatar = Scenes::Active().Add("Avatar");
  PathSeeker& seeker = avatar.Add<PathSeeker>();
  PathFollower& follower = avatar.Add<PathFollower>();
  follower.MovesByItself = false;
  follower.Teleport(globeCenter + forward * globeRadius);
  int answers = 0;
  seeker.PathFound.Subscribe(avatar, [&](const SurfacePath&) { ++answers; });
  // Two searches within one frame: only the second, to the right, may be answered, and not before
  // the next step.
  for (const Vector3 direction : {-right, right}) {
    follower.Destination = globeCenter + direction * globeRadius;
    follower.SearchPath();
  }
  EXPECT_FALSE(seeker.CurrentPath());
  FrameLoop::Step(0.1);
  EXPECT_EQ(answers, 1);

  // The whole way now takes two seconds, so one second leads halfway along the quarter circle, to
  // longitude 45.
  follower.Speed = follower.RemainingDistance() / 2;
  EXPECT_LT(glm::distance(follower.Advance(1).Position, globeCenter + Towards(45, 0) * globeRadius), 2.5);
  EXPECT_EQ(follower.FeetPosition(), globeCenter + forward * globeRadius);
  // Advance keeps its progress along the path even if its result isn't placed: 1 and 1.5 seconds
  // exceed the two that are needed. The feet move only with Place.
  follower.Place(follower.Advance(1.5f));
  EXPECT_LT(glm::distance(follower.FeetPosition(), follower.Destination), 0.01);
  follower.Teleport(globeCenter);
  EXPECT_FALSE(follower.HasPath());
}

}  // namespace
}  // namespace Engine
