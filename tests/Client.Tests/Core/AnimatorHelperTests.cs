/*
 * Checks the helpers that write animator parameters and tell whether anything changed, and how
 * they work with an animator that switches itself off when idle. Each test starts with a new
 * animator that has a Bool, an Int and one layer, whose only state carries the
 * DisableAnimatorBehaviour.
 */
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class AnimatorHelperTests : EngineTest
{
    readonly Animator animator = new SceneObject("badge").AddComponent<Animator>();

    public AnimatorHelperTests() => animator.Controller = AnimatorController.Of(
        [new AnimatorParameter("Shown", AnimatorParameterKind.Bool), new AnimatorParameter("State", AnimatorParameterKind.Int)],
        new StatesLayer { Name = "Base", States = [new AnimatorState { Name = "Idle", Listeners = [new DisableAnimatorBehaviour()] }] });

    [Fact]
    public void AnIdleAnimatorSleepsUntilAValueChanges()
    {
        // At 0.05 seconds a frame, 59 frames make 2.95 seconds and 62 make 3.10, so the animator
        // goes to sleep at about three seconds.
        Step(59);
        Assert.True(animator.Enabled);
        Step(3);
        Assert.False(animator.Enabled);

        // State is 0 already and the other name is not a parameter, so neither call has a reason
        // to wake the animator.
        animator.SetIntegerWrapper("State", 0);
        animator.SetBoolSafe(NameHash.Of("Unknown"), true);
        Assert.False(animator.Enabled);

        animator.SetIntegerWrapper("State", 2);
        Assert.True(animator.Enabled);
        Assert.Equal(2, animator.GetInteger("State"));
    }

    [Fact]
    public void OnlyTheAnimatorsOwnObjectDecidesWhetherItIsWritten()
    {
        var parent = new SceneObject("panel");
        animator.Transform.SetParent(parent.Transform);
        parent.SetActive(false);
        animator.SetBoolWrapper("Shown", true);
        Assert.True(animator.GetBool("Shown"));

        // With its own object inactive the write is dropped and the old value stays, whereas an
        // inactive parent did not matter above.
        animator.SceneObject.SetActive(false);
        animator.SetBoolWrapper("Shown", false);
        Assert.True(animator.GetBool("Shown"));
    }

    [Fact]
    public void HandlesTellWhatTheAnimatorHas()
    {
        var state = new AnimatorParameterInfo(animator, "State");
        Assert.Equal(AnimatorParameterKind.Int, state.Type);
        // The result tells whether the value changed: going from 0 to 1 does, writing 1 again does
        // not, and an unknown parameter cannot.
        Assert.True(animator.SetParameter(state, 1));
        Assert.False(animator.SetParameter(state, 1));
        Assert.False(animator.SetParameter(new AnimatorParameterInfo(animator, "Unknown"), 1));

        var layer = new AnimatorLayerInfo(animator, "Base", false);
        Assert.Equal(0, layer.Index);
        Assert.False(animator.SetLayerParameter(layer, NameHash.Of("Shown"), false));
        Assert.True(animator.SetLayerParameter(layer, NameHash.Of("Shown"), true));
        // An unset handle must not pass for the first layer, whose index is 0.
        Assert.Equal(-1, default(AnimatorLayerInfo).Index);
    }
}
