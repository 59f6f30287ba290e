/*
 * Announces new asset bundles while a section change is under way and checks that the session ends
 * only after that change. The handlers on the section manager hold the change back until the test
 * sets isReady. Until then Shop must stay the current section; afterwards the way must lead to
 * PrepareForReentry, not end in Treasury.
 */
using System.Reflection;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexPlatform;
using Xunit;

namespace Vantro.Client.Tests.App;

public class AssetBundleUpdateTests : HubTest
{
    [Fact]
    public void NewContentEndsTheSessionAfterTheRunningSectionChange()
    {
        var updates = new SceneObject("updates").AddComponent<AssetBundleUpdateManager>();
        // The message box context is a private field that content would fill.
        typeof(AssetBundleUpdateManager).GetField("_newBundlesAvailableContext", BindingFlags.NonPublic | BindingFlags.Instance)!
            .SetValue(updates, SettingsAsset.Create<MessageBoxContext>());
        Hub.SectionManager.HarshReset(SectionID.Shop);
        var isReady = false;
        // The first question, whether leaving is allowed, gets a yes. Later phases answer NotOk
        // until isReady, which keeps the change pending.
        Hub.SectionManager.OnLeaveSection += (_, phase, _) => isReady || phase == SectionManager.SectionLeavePhases._01_CheckingIfOkToLeave
            ? SectionManager.CheckFeedback.Ok : SectionManager.CheckFeedback.NotOk;
        Hub.SectionManager.OnEnterSection += (_, _, _) => SectionManager.CheckFeedback.Ok;
        Hub.SectionManager.TriggerSectionChange(SectionID.Treasury, null);

        // Raised twice, as a repeated announcement must not disturb the wait.
        PlatformEvents.TriggerNewAssetBundlesAvailableEvent();
        PlatformEvents.TriggerNewAssetBundlesAvailableEvent();
        Step(5);
        Assert.Equal(SectionID.Shop, Hub.SectionManager.CurrentSection);

        isReady = true;
        Step(40);
        Assert.Equal(SectionID.PrepareForReentry, Hub.SectionManager.CurrentSection);
    }
}
