using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class VisibilityTests : EngineTest
{
    /// <summary>As a pool does with what a widget has let go of: its fade had no frame to begin.</summary>
    [Fact]
    public void WhatIsAskedLastCounts()
    {
        var panel = new SceneObject("panel", ui: true);
        var look = panel.AddComponent<CanvasGroup>();
        panel.AddComponent<Animator>().Controller = AnimatorController.Of(new VisibilityLayer());
        var visibility = panel.AddComponent<VisibilityController>();
        visibility.Show();
        Step(10);
        Assert.Equal((VisibilityState.Visible, 1f), (visibility.VisibilityState, look.Alpha));

        visibility.Hide();
        panel.SetActive(false);
        Step();
        panel.SetActive(true);
        visibility.Show();
        Step(10);
        Assert.Equal((VisibilityState.Visible, 1f), (visibility.VisibilityState, look.Alpha));

        visibility.Hide();
        Step(10);
        visibility.Show();
        visibility.Hide();
        Step(10);
        Assert.Equal((VisibilityState.Hidden, 0f), (visibility.VisibilityState, look.Alpha));
    }
}
