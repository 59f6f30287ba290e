/*
 * Checks how a loading screen or a blur covers a change of section, and when both let go of the
 * touches again. The constructor assembles a TransitionManager by hand, fills its private fields
 * through reflection and starts in Starbase_Exterior. Tests then trigger a section change, ask for
 * the loading screen from a leave listener or directly, and step frames until the change should be
 * over. One test drives a BlurController alone, without a section change.
 */
using System.Reflection;
using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.LoadingScreen;
using Xunit;

namespace Vantro.Client.Tests.App;

public class TransitionTests : HubTest
{
    readonly TransitionSetting blurred = SettingsAsset.Create<TransitionSetting>();
    readonly TransitionManager manager;

    public TransitionTests()
    {
        // The blur belongs to leaving Shop: the change from Shop to Treasury blurs, while the one
        // from Starbase_Exterior to Shop brings up the loading screen.
        blurred.SectionID = SectionID.Shop;
        blurred.Type = TransitionSetting.TransitionType.Blur;
        var settings = SettingsAsset.Create<TransitionSettings>();
        Set(settings, "_defaultSettings", SettingsAsset.Create<TransitionSetting>());
        Set(settings, "_settings", new[] { blurred });

        var holder = new SceneObject("loading");
        // The object stays inactive until the fields below are set, so that the manager does not
        // wake up without its settings, screen and material.
        holder.SetActive(false);
        manager = holder.AddComponent<TransitionManager>();
        Set(manager, "_settings", settings);
        Set(manager, "_loadingScreen", LoadingScreen());
        Set(manager, "_material", new Material(new Shader { Name = "blur" }));
        holder.SetActive(true);
        Hub.SectionManager.HarshReset(SectionID.Starbase_Exterior);
    }

    /// <summary>
    /// Besides returning the template, this leaves a root canvas and a ScreenManager in the scene,
    /// so it has to run before the manager wakes.
    /// </summary>
    static SceneObject LoadingScreen()
    {
        new SceneObject("CanvasRoot", ui: true).AddComponent<Canvas>();
        new SceneObject("screens").AddComponent<ScreenManager>();
        var template = SceneObject.NewTemplate("loading screen", ui: true);
        template.AddComponent<Canvas>();
        template.AddComponent<Animator>().Controller = AnimatorController.Of(new VisibilityLayer());
        template.AddComponent<CanvasController>();
        return template;
    }

    /// <summary>
    /// GetField does not find private fields of base classes, so T must be the very class that
    /// declares the field. A wrong name yields null and fails here with a NullReferenceException.
    /// </summary>
    static void Set<T>(T target, string field, object value) =>
        typeof(T).GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(target, value);

    [Fact]
    public void TheLoadingScreenStaysUntilAllThatTheSectionNeedsIsThere()
    {
        var isThere = false;
        Hub.SectionManager.OnLeaveSection += (status, phase, _) =>
        {
            // The listener is called in several phases but asks for the screen only in the first.
            // It answers Ok each time, so that nothing but the predicate below holds the change
            // up.
            if (phase == SectionManager.SectionLeavePhases._01_CheckingIfOkToLeave)
                manager.SetLoadingScreen(status, TransitionType.DirectorNotDownloaded, TransitionMessagingType.Default);
            return SectionManager.CheckFeedback.Ok;
        };
        StreamingLoadingScreenManager.AddBlockingPredicate(() => isThere);

        Hub.SectionManager.TriggerSectionChange(SectionID.Shop, null);
        Step(10);
        Assert.True(manager.LoadingScreenActive && Gestures.IsBlocked && Hub.SectionManager.IsSectionChangeInProgress);

        isThere = true;
        Step(10);
        // The last ten frames changed nothing while the predicate was false; now as many are
        // enough to finish the change, hide the screen and free the touches.
        Assert.False(manager.LoadingScreenActive || Gestures.IsBlocked || Hub.SectionManager.IsSectionChangeInProgress);
    }

    /// <summary>The next section's director shows the screen before the current one is asked.</summary>
    [Fact]
    public void ARefusedChangeTakesTheLoadingScreenAwayAgain()
    {
        Hub.SectionManager.OnLeaveSection += (status, _, _) =>
        {
            manager.SetLoadingScreen(status, TransitionType.DirectorNotDownloaded, TransitionMessagingType.Default);
            return SectionManager.CheckFeedback.NotOk;
        };

        // No frame is stepped here: the refusal is handled within this call, which must also undo
        // the screen the listener has just shown and leave one line in the log.
        Hub.SectionManager.TriggerSectionChange(SectionID.Shop, null);
        Assert.Single(Log.Lines);
        Assert.False(manager.LoadingScreenActive || Gestures.IsBlocked || Hub.SectionManager.IsSectionChangeInProgress);
    }

    [Fact]
    public void WhoSpeaksKeepsTheTouchesWhenTheLoadingScreenGoes()
    {
        // Hide frees the touches before it raises this event, so a listener that blocks them again
        // has the last word. The event is static, so the listener must be removed before the
        // second Hide and before other tests run.
        SceneTransitionEvent keep = static _ => Gestures.IsBlocked = true;
        SceneTransitionManagerEvents.PostHideStreamingLoadingScreenEvent += keep;
        manager.Hide(null);
        SceneTransitionManagerEvents.PostHideStreamingLoadingScreenEvent -= keep;
        Assert.True(Gestures.IsBlocked);
        manager.Hide(null);
        Assert.False(Gestures.IsBlocked);
    }

    /// <summary>A change of sections looks at its listeners only now and then.</summary>
    [Fact]
    public void ABlurTakesItsTimeHoweverSeldomItIsLookedAt()
    {
        var blur = new BlurController(0.25f, 0, new Material(new Shader { Name = "blur" }), null);
        blur.SetBlur();
        for (var looks = 0; looks < 2; looks++)
        {
            Assert.True(blur.IsTweeningBlur());
            // Three frames of 0.05 seconds pass between looks. The blur has run 0.15 of its 0.25
            // seconds at the first tick and 0.30 at the second, so it is done after two. Counting
            // one frame per tick would give only 0.10.
            Step(3);
            blur.TickBlurTransition();
        }

        Assert.False(blur.IsTweeningBlur());
    }

    [Fact]
    public void ABlurCoversTheOldSectionAndGoesWithTheNew()
    {
        Hub.SectionManager.HarshReset(SectionID.Shop);
        Hub.SectionManager.TriggerSectionChange(SectionID.Treasury, null);
        Assert.True(manager.BlurController.IsTweeningBlur());
        // While the blur covers the change, a request for the loading screen is passed over.
        manager.SetLoadingScreen(Hub.SectionManager.Activation, TransitionType.SceneLoad, TransitionMessagingType.Default);
        Assert.False(manager.LoadingScreenActive);

        Step(10);
        Assert.Equal(SectionID.Treasury, Hub.SectionManager.CurrentSection);
        Assert.True(manager.BlurController.IsClear());
        // The new section is there and the blur is on its way out after ten frames; these twenty
        // give the clearing time to end.
        Step(20);
        Assert.False(manager.BlurController.IsTweeningClear());
    }
}
