/*
 * Wires the clips of a Repertoire into an animator controller. The body layer plays what the whole
 * figure does, and each of its states writes the Busy and Down flags on entry. The layers after it
 * read those flags: carrying and twisting give way to a busy body, and weapon, throw and flinch
 * stop for a fallen one. A last layer uses up triggers that reach the dead. MakeController
 * declares the parameters first, because the transitions refer to them by name.
 */
#include "content/figures/clips/repertoire.h"
#include "engine/animation/animator.h"
#include "game/characters/animation/character_state_speed_scaler_script.h"

namespace Game::Figures {
namespace {

using Engine::AnimatorController;
using Engine::AnimatorLayer;
using Engine::AnimatorState;
using States = std::vector<AnimatorState*>;

using Pace = CharacterStateSpeedScalerScript::ActionType;

constexpr const char* actionSpeed = "AnimationSpeedMultiplier";
constexpr const char* moveSpeed = "AnimationMoveSpeedMultiplier";

// The state plays as fast as the character walks, or takes as long as its weapon says.
AnimatorState& Paced(Pace pace, AnimatorState& state) {
  // Walking and running scale with the speed of movement; the other paces, such as shooting and
  // reloading, scale with the speed of actions.
  const bool isGait = pace == Pace::WALK || pace == Pace::RUN;
  return state.SpeedBy(isGait ? moveSpeed : actionSpeed).With<CharacterStateSpeedScalerScript>(pace);
}

// Tells the layers above what the whole body is doing.
class BodyState final : public Engine::StateBehaviour {
 public:
  enum Kind { Free, Busy, Down };
  explicit BodyState(Kind kind) : kind_(kind) {}

  void OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo&) override {
    // Death counts as busy too, so it sets both flags. Nothing is reset on leaving; the next state
    // overwrites the flags as it begins. This holds because BodyLayer::Add gives every state of
    // that layer such a behaviour.
    animator.SetBool("Busy", kind_ != Free);
    animator.SetBool("Down", kind_ == Down);
  }

 private:
  Kind kind_;
};

void DeclareParameters(AnimatorController& controller) {
  controller.AddFloats({"RelativeForwardSpeed", "RelativeLateralSpeed", "Aim", "WeaponShootingID", "WeaponEquippedType",
                        "WeaponReloadID", "FlinchID", "SpawnerID", "isWalking", "ArmLeftRight", "Random", "Random1",
                        "ReactID", "EmojisID", "Attack_Position_Lateral"});
  // Speeds start at 1 because they multiply: at 0, the states paced by them would stand still
  // until the game wrote a value.
  controller.AddFloats({actionSpeed, moveSpeed}, 1);
  controller.AddIntegers({"RopeDirection"});
  controller.AddBools({"Walking", "StopShooting", "Trapped", "Busy", "Down"});
  controller.AddTriggers({"toAggro",  "toGather",       "toDeath",     "toHit",       "toEmojis",
                          "toSpawn",  "toReact",        "toReload",    "toAttack",    "toSwitch",
                          "toShovel", "toTorch",        "toBackPack",  "toShovelEnd", "toBackPackEnd",
                          "toThrow",  "toArmReaction",  "toRopeStart", "toRopeEnd",   "toRevive",
                          "toEvade",  "toAttack_Start", "toAttack_End"});
}

// Adds one transition per source state. The flag can be a trigger or a bool, as with Trapped.
void LeadTo(const States& from, const AnimatorState& to, std::string_view flag, float seconds = 0.15f) {
  for (AnimatorState* state : from) state->GoesTo(to).When(flag).Over(seconds);
}

// The game waits for the events of most of these clips, so only death cuts them short; other triggers wait their turn.
class BodyLayer {
 public:
  BodyLayer(AnimatorController& controller, const Repertoire& plays)
      : layer_(controller.AddLayer("Body")), plays_(plays), idle_(Add("Idle", plays.Idle, BodyState::Free)) {}

  void Build() {
    AnimatorState& walk = Paced(Pace::WALK, Add("Walk", plays_.Walk, BodyState::Free));
    AnimatorState& run = Paced(Pace::RUN, Add("Run", plays_.Run, BodyState::Free));
    AnimatorState& trapped = Add("Trapped", plays_.Trapped);
    AnimatorState& emoji = AddOnce("Emoji", plays_.Emoji);
    AnimatorState& react = AddOnce("React", plays_.React);
    AnimatorState& evade = AddOnce("Evade", plays_.Evade);
    // Has to be filled before the calls below, which read it. Emoji, React and Evade are listed
    // themselves, so a new request can cut them short or start them over.
    willing_ = {&idle_, &walk, &run, &trapped, &emoji, &react, &evade};

    AddLifeAndDeath();
    AddChores();
    LeadTo(willing_, emoji, "toEmojis");
    LeadTo(willing_, react, "toReact");
    LeadTo(willing_, evade, "toEvade");
    // Gestures aren't among the sources: one that is playing returns to idle first, and goes on to
    // Trapped from there if the flag is still set.
    LeadTo({&idle_, &walk, &run}, trapped, "Trapped");
    trapped.GoesTo(idle_).Unless("Trapped");
    // Setting off breaks a gesture early. It leads to the walk even at high speed, and the walk
    // passes on to the run.
    emoji.GoesTo(walk).When("Walking");

    // Must stay ahead of the next line. At a speed of 0.8 both transitions hold, and this one lets
    // a fast start go straight to the run.
    idle_.GoesTo(run).When("Walking").WhenAbove("RelativeForwardSpeed", 0.5);
    idle_.GoesTo(walk).When("Walking");
    for (AnimatorState* moving : {&walk, &run}) moving->GoesTo(idle_).Unless("Walking").Over(0.2f);
    walk.GoesTo(run).WhenAbove("RelativeForwardSpeed", 0.5).Over(0.2f);
    run.GoesTo(walk).WhenBelow("RelativeForwardSpeed", 0.5).Over(0.2f);
  }

 private:
  // Busy is the default, so a new state keeps the carrying and twisting layers away unless it is
  // marked Free.
  AnimatorState& Add(std::string name, const Motion& motion, BodyState::Kind kind = BodyState::Busy) {
    return layer_.AddState(std::move(name), motion).With<BodyState>(kind);
  }

  // For clips that play once and then fall back to idle without being told.
  AnimatorState& AddOnce(std::string name, const Motion& motion) {
    AnimatorState& state = Add(std::move(name), motion);
    state.GoesTo(idle_).AtEnd().Over(0.25f);
    return state;
  }

  void AddLifeAndDeath() {
    AnimatorState& death = Add("Death", plays_.Death, BodyState::Down);
    // The check of Down keeps a second toDeath from starting the fall again.
    layer_.AnyGoesTo(death).When("toDeath").Unless("Down").Over(0.1f);
    // Works from any state, death included, and without a blend, so a figure that is spawned anew
    // doesn't slide out of its old pose.
    layer_.AnyGoesTo(AddOnce("Spawn", plays_.Spawn)).When("toSpawn").Over(0);
    // The same trigger has two meanings: the dead play Revive, while those in a willing state play
    // Recover by way of the next line.
    LeadTo({&death}, AddOnce("Revive", plays_.Revive), "toRevive");
    LeadTo(willing_, AddOnce("Recover", plays_.Recover), "toRevive");  // who stands already doesn't lie down to rise
    LeadTo(willing_, AddOnce("Aggro", plays_.Aggro), "toAggro");
    LeadTo(willing_, AddOnce("LoseArm", plays_.LoseArm), "toArmReaction");
  }

  void AddChores() {
    // Rummage isn't in willing_, so it goes on until toBackPackEnd, unless death or a spawn
    // interrupts it.
    AnimatorState& rummage = Add("Rummage", plays_.Rummage);
    LeadTo(willing_, rummage, "toBackPack", 0.25f);
    LeadTo({&rummage}, AddOnce("RummageEnd", plays_.RummageEnd), "toBackPackEnd");

    AnimatorState& digStart = Add("DigStart", plays_.DigStart);
    AnimatorState& dig = Add("Dig", plays_.Dig);
    LeadTo(willing_, digStart, "toShovel");
    // Moves on to the digging loop by itself. A toShovelEnd that comes during the start has no
    // transition here yet, so it stays set and takes effect once Dig is reached.
    digStart.GoesTo(dig).AtEnd();
    LeadTo({&dig}, AddOnce("DigEnd", plays_.DigEnd), "toShovelEnd");

    LeadTo(willing_, AddOnce("Kindle", plays_.Kindle), "toTorch");
    AnimatorState& climbAway = AddOnce("ClimbAway", plays_.ClimbAway);
    AnimatorState& climbIn = AddOnce("ClimbIn", plays_.ClimbIn);
    LeadTo(willing_, climbAway, "toRopeStart");
    LeadTo(willing_, climbIn, "toRopeEnd");
  }

  // Members are initialised in the order declared here, and idle_ is made by Add, which uses
  // layer_. It therefore has to come after it.
  AnimatorLayer& layer_;
  const Repertoire& plays_;
  AnimatorState& idle_;
  States willing_;  // to be left for whatever is asked
};

void AddLayerOverGait(AnimatorController& controller, std::string name, const Motion& motion) {
  AnimatorLayer& layer = controller.AddLayer(name);
  // The name is moved away here, so the layer above has to take its copy first.
  AnimatorState& shown = layer.AddState(std::move(name), motion);
  AnimatorState& rest = layer.AddState("Rest");
  // Leaves at the default pace when the body gets busy, but blends back over 0.25 seconds when it
  // is free again.
  shown.GoesTo(rest).When("Busy");
  rest.GoesTo(shown).Unless("Busy").Over(0.25f);
}

// A layer of short deeds that are done while walking on.
class DeedLayer {
 public:
  DeedLayer(AnimatorController& controller, std::string name)
      : Layer(controller.AddLayer(std::move(name))), Rest(Layer.AddState("Rest")) {
    // Whatever deed is under way is dropped when the body falls.
    Layer.AnyGoesTo(Rest).When("Down").Over(0.1f);
  }

  // Sends every deed back to Rest at its end. States that should lead elsewhere are added through
  // Layer instead.
  AnimatorState& Add(std::string name, const Motion& motion) const {
    AnimatorState& state = Layer.AddState(std::move(name), motion);
    state.GoesTo(Rest).AtEnd().Over(0.18f);
    return state;
  }

  // Has to be declared before Rest, which is made from it in the constructor.
  AnimatorLayer& Layer;
  AnimatorState& Rest;
};

void AddWeaponLayer(AnimatorController& controller, const Repertoire& plays) {
  const DeedLayer deeds(controller, "Weapon");
  AnimatorState& attack = Paced(Pace::SHOOT, deeds.Add("Attack", plays.Attack));
  AnimatorState& reload = Paced(Pace::RELOAD, deeds.Add("Reload", plays.Reload));
  AnimatorState& gather = deeds.Add("Gather", plays.Gather);
  AnimatorState& change = deeds.Add("Switch", plays.Switch);
  AnimatorState& strike = deeds.Add("Strike", plays.Strike);
  // Added without deeds.Add, which would send it to Rest at its end instead of on to the strike.
  AnimatorState& windUp = deeds.Layer.AddState("WindUp", plays.WindUp);

  // Reload is left out: gathering or another reload has to wait for it to finish, while an attack,
  // a wind-up or a switch may break it off. Strike is in none of the lists and so always plays to
  // its end, unless the body falls.
  const States willing{&deeds.Rest, &attack, &gather, &change};
  LeadTo({&deeds.Rest, &attack, &gather, &change, &reload}, windUp, "toAttack_Start");
  LeadTo({&deeds.Rest, &attack, &gather, &change, &reload}, attack, "toAttack", 0.06f);
  LeadTo(willing, gather, "toGather", 0.1f);
  LeadTo(willing, reload, "toReload");
  // Attack is missing here, so a switch asked for during an attack waits until that is over.
  LeadTo({&deeds.Rest, &gather, &change, &reload}, change, "toSwitch", 0.1f);
  // Three ways lead to the strike: toAttack, but not before the wind-up has played to its end;
  // toAttack_End, at once; and the last one without a trigger, so that a wind-up can't hang when
  // neither arrives.
  windUp.GoesTo(strike).When("toAttack").AtEnd().Over(0.05f);
  windUp.GoesTo(strike).When("toAttack_End").Over(0.05f);
  windUp.GoesTo(strike).AtEnd(2).Over(0.05f);
}

void AddLayerForOneDeed(AnimatorController& controller, const std::string& name, const Motion& motion,
                        std::string_view trigger) {
  const DeedLayer deeds(controller, name);
  // Starts from any state, its own included, so a second hit restarts the flinch.
  deeds.Layer.AnyGoesTo(deeds.Add(name, motion)).When(trigger).Unless("Down").Over(0.06f);
}

// A trigger stays set until it is used: what the dead are told would be done when they rise.
void AddForgettingLayer(AnimatorController& controller) {
  AnimatorLayer& layer = controller.AddLayer("Forgetting");
  const AnimatorState& rest = layer.AddState("Rest");
  // toRevive and toSpawn must stay off this list, or the dead could miss the call to rise. toDeath
  // belongs on it: the body layer ignores it while Down is set, and it would otherwise kill the
  // figure again as soon as it rose.
  for (const char* trigger : {"toDeath", "toHit", "toThrow", "toBackPack", "toBackPackEnd", "toShovel", "toShovelEnd",
                              "toTorch", "toEmojis", "toReact", "toAggro", "toArmReaction"}) {
    // Moving to the same empty state again changes nothing that can be seen; the transition is
    // there to use up the trigger.
    layer.AnyGoesTo(rest).When(trigger).When("Down").Over(0);
  }
}

}  // namespace

std::shared_ptr<const AnimatorController> MakeController(const Repertoire& repertoire) {
  const auto controller = std::make_shared<AnimatorController>();
  DeclareParameters(*controller);
  // The builder is a temporary; the layer it fills belongs to the controller and stays. It goes
  // first so that the later layers lie over the whole body's motion.
  BodyLayer(*controller, repertoire).Build();
  AddLayerOverGait(*controller, "Carry", repertoire.Carry);
  AddLayerOverGait(*controller, "Twist", repertoire.Twist);
  AddWeaponLayer(*controller, repertoire);
  AddLayerForOneDeed(*controller, "Throw", repertoire.Throw, "toThrow");
  AddLayerForOneDeed(*controller, "Flinch", repertoire.Flinch, "toHit");
  AddForgettingLayer(*controller);
  return controller;
}

}  // namespace Game::Figures
