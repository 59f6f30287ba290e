/*
 * Holds one way out of a state; a negative After doesn't count for StatePlan.LeavesByTime.
 */
namespace Vantro.Engine;

internal readonly record struct TransitionPlan(int To, (AnimatorCondition Test, int Parameter)[] When, float After, float Blend, float BlendAfter);
