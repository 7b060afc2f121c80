/*
 * Turns a triangle mesh into a graph of neighbouring triangles and finds ways over it. Scan has to
 * run first, since the searches use only the nodes it made and give an empty answer without them.
 * FindPath moves both ends to their nearest triangles, lets Waypoints search a row of triangles
 * between them, and then replaces stretches of that row by straight walks wherever WalkStraight
 * gets through.
 */
#include "engine/navigation/globe/path_graph.h"

#include <queue>
#include <stdexcept>

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<std::vector<std::shared_ptr<PathGraph>>> pathGraphs;

std::vector<std::shared_ptr<PathGraph>>& PathGraph::All() {
  return *pathGraphs;
}

float SurfacePath::TotalLength() const {
  float length = 0;
  for (size_t place = 1; place < Points.size(); ++place) length += glm::distance(Points[place - 1], Points[place]);
  return length;
}

void PathGraph::Scan() {
  nodes_.clear();
  // By where they lie, since a mesh that is drawn has a corner several times.
  using Corner = std::array<long, 3>;
  // Rounding to a thousandth of a unit makes corners equal that differ only by float noise: 1.2341
  // and 1.2344 both become 1234. The keys come from the mesh's own coordinates, before offset and
  // rotation add rounding of their own.
  const auto cornerAt = [](Vector3 at) {
    return Corner{std::lround(at.x * 1e3f), std::lround(at.y * 1e3f), std::lround(at.z * 1e3f)};
  };
  // Edges that have met one triangle so far, with the triangle's index and the number of the edge
  // in it. The second triangle links both and removes the entry, so an edge joins triangles in
  // pairs; a third one would open it again.
  std::map<std::pair<Corner, Corner>, std::pair<size_t, size_t>> openEdges;
  std::vector<Node> nodes;
  const Quaternion turn = FromAngles(Rotation);
  for (size_t index = 0; Mesh && index < Mesh->TriangleCount(); ++index) {
    const std::array<Vector3, 3> corners = Mesh->Triangle(index);
    Node node{{Offset + turn * corners[0], Offset + turn * corners[1], Offset + turn * corners[2]}};
    const std::array<Corner, 3> keys{cornerAt(corners[0]), cornerAt(corners[1]), cornerAt(corners[2])};
    // A triangle without area has no usable normal. It has to be dropped before its edges are
    // entered, because they would refer to an index that the next triangle gets.
    if (keys[0] == keys[1] || keys[1] == keys[2] || keys[2] == keys[0] || !std::isfinite(node.Normal().x)) continue;
    for (size_t edge = 0; edge < 3; ++edge) {
      // The ends are sorted, so both triangles find the same key whichever way round they list the
      // edge.
      const auto [open, isNew] =
          openEdges.try_emplace(std::minmax(keys[edge], keys[(edge + 1) % 3]), nodes.size(), edge);
      if (isNew) continue;
      node.neighbours[edge] = open->second.first;
      nodes[open->second.first].neighbours[open->second.second] = nodes.size();
      openEdges.erase(open);
    }
    nodes.push_back(node);
  }
  if (nodes.empty()) throw std::invalid_argument("A path graph needs a mesh with triangles.");
  nodes_ = std::move(nodes);
}

std::optional<Vector3> PathGraph::NearestPoint(Vector3 position) const {
  if (nodes_.empty()) return std::nullopt;
  return Nearest(position).point;
}

// Leaves out every waypoint that a straight walk can do without.
SurfacePath PathGraph::FindPath(Vector3 from, Vector3 to) const {
  if (nodes_.empty() || !std::isfinite(glm::distance(from, to))) return {};
  const std::vector<Place> waypoints = Waypoints(Nearest(from), Nearest(to));
  SurfacePath path{{waypoints.front().point}, {waypoints.front().node}};
  // From each place the farthest waypoint is tried first, then nearer ones. If none can be reached
  // straight, next has come down to here + 1, and that waypoint is taken as it is, so each round
  // gets ahead.
  for (size_t here = 0, next = 0; here + 1 < waypoints.size(); here = next) {
    std::optional<std::vector<Place>> leg;
    for (next = waypoints.size() - 1; next > here + 1; --next) {
      leg = WalkStraight(waypoints[here], waypoints[next]);
      if (leg) break;
    }
    for (const Place& place : leg.value_or(std::vector{waypoints[next]})) {
      path.Points.push_back(place.point);
      if (path.Nodes.back() != place.node) path.Nodes.push_back(place.node);
    }
  }
  return path;
}

Vector3 PathGraph::Node::NearestPoint(Vector3 position) const {
  // If no weight is negative, the point straight below or above the position lies within the
  // triangle. Otherwise the nearest point is on one of the edges.
  const Vector3 weights = CornerWeights(corners, position);
  if (std::min({weights.x, weights.y, weights.z}) >= 0) {
    return corners[0] * weights.x + corners[1] * weights.y + corners[2] * weights.z;
  }
  Vector3 nearest = corners[0];
  for (size_t edge = 0; edge < 3; ++edge) {
    const Vector3 along = corners[(edge + 1) % 3] - corners[edge];
    // The clamp keeps the point between the corners: a share of 1.4 would lie beyond the second
    // one and becomes 1.
    const float share = std::clamp(glm::dot(position - corners[edge], along) / glm::dot(along, along), 0.0f, 1.0f);
    const Vector3 onEdge = corners[edge] + along * share;
    if (glm::distance(onEdge, position) < glm::distance(nearest, position)) nearest = onEdge;
  }
  return nearest;
}

PathGraph::Place PathGraph::Nearest(Vector3 position) const {
  Place nearest{0, nodes_.front().NearestPoint(position)};
  for (size_t node = 1; node < nodes_.size(); ++node) {
    const Vector3 point = nodes_[node].NearestPoint(position);
    if (glm::distance(point, position) < glm::distance(nearest.point, position)) nearest = {node, point};
  }
  return nearest;
}

// The shortest row of triangles, each by the middle of the edge through which it is entered.
std::vector<PathGraph::Place> PathGraph::Waypoints(const Place& start, const Place& goal) const {
  struct Visit {
    float length = std::numeric_limits<float>::infinity();
    size_t before = none;
    Vector3 entry{0, 0, 0};
    bool isDone = false;
  };
  std::vector<Visit> visits(nodes_.size());
  visits[start.node] = {0, none, start.point};
  std::priority_queue<std::pair<float, size_t>, std::vector<std::pair<float, size_t>>, std::greater<>> open;
  // The best end so far. It stays the answer when the queue runs empty before the goal's triangle
  // is reached.
  Place end{start.node, nodes_[start.node].NearestPoint(goal.point)};
  for (open.emplace(0, start.node); !open.empty() && end.node != goal.node;) {
    const size_t node = open.top().second;
    open.pop();
    // A triangle is queued again whenever a shorter way to it turns up, so older entries for it
    // still come out later and are passed over.
    if (std::exchange(visits[node].isDone, true)) continue;
    const Vector3 closest = nodes_[node].NearestPoint(goal.point);
    if (node == goal.node || glm::distance(closest, goal.point) < glm::distance(end.point, goal.point)) {
      end = {node, closest};
    }
    for (size_t edge = 0; edge < 3; ++edge) {
      const size_t next = nodes_[node].neighbours[edge];
      const Vector3 entry = (nodes_[node].corners[edge] + nodes_[node].corners[(edge + 1) % 3]) / 2.0f;
      const float length = visits[node].length + glm::distance(visits[node].entry, entry);
      if (next == none || visits[next].isDone || length >= visits[next].length) continue;
      visits[next] = {length, node, entry};
      // The order is by length so far plus the straight distance still to go, which draws the
      // search towards the goal. With 5 walked and 3 to go, the entry ranks at 8.
      open.emplace(length + glm::distance(entry, goal.point), next);
    }
  }
  std::vector<Place> waypoints{end};
  for (size_t node = end.node; node != none; node = visits[node].before) {
    waypoints.push_back({node, visits[node].entry});
  }
  std::ranges::reverse(waypoints);
  return waypoints;
}

// Along the line in which an upright plane through both places cuts the surface. None when that leaves the surface.
std::optional<std::vector<PathGraph::Place>> PathGraph::WalkStraight(const Place& from, const Place& to) const {
  // Waypoints lie on edges, where the plane could run exactly through a corner or along an edge. A
  // hundredth of the way to the triangle's middle avoids that.
  const auto inside = [&](const Place& place) { return glm::mix(place.point, nodes_[place.node].Middle(), 0.01f); };
  const Vector3 origin = inside(from);
  const Vector3 ahead = inside(to) - origin;
  const Vector3 sideways = glm::cross(ahead, nodes_[from.node].Normal() + nodes_[to.node].Normal());
  std::vector<Place> walked;
  for (size_t node = from.node; node != to.node; node = walked.back().node) {
    // Gives up at the rim of the surface, and when the line circles back to its first triangle or
    // has taken more steps than there are triangles, as it could otherwise go round for ever.
    if (node == none || walked.size() > nodes_.size() || (node == from.node && !walked.empty())) return std::nullopt;
    // Of the two edges that the plane cuts, the way leads out through the one that crosses it in this sense.
    const std::array<Vector3, 3>& corners = nodes_[node].corners;
    Place out{none, {}};
    for (size_t edge = 0; edge < 3; ++edge) {
      const float first = glm::dot(corners[edge] - origin, sideways);
      const float second = glm::dot(corners[(edge + 1) % 3] - origin, sideways);
      if (first < 0 || second >= 0) continue;
      // The distances to the plane give the crossing: with 2 before it and -1 behind it, the share
      // is 2 / 3 of the edge.
      out = {nodes_[node].neighbours[edge], glm::mix(corners[edge], corners[(edge + 1) % 3], first / (first - second))};
    }
    walked.push_back(out);
  }
  walked.push_back(to);
  return walked;
}

}  // namespace Engine
