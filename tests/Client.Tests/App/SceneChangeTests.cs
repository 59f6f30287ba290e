/*
 * Moves between sections that live in scenes of their own and checks that a section is entered
 * when its scene is there. The constructor builds scenes from code, loads MasterScene, and gives
 * the scene change controller its table of scenes and sections before hooking up its handlers. The
 * tests ask for sections through GoTo, let frames pass, and compare the current section with the
 * names in Loaded. A name in missing makes the builder throw, which plays a scene that fails to
 * load.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Core;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Vantro.Client.Tests.App;

/// <summary>Sections that live in other scenes.</summary>
public class SceneChangeTests : HubTest
{
    readonly List<string> missing = new();

    public SceneChangeTests()
    {
        // The list is read at each attempt, so a test can break a scene or mend it between frames.
        Scenes.Builder = name => missing.Contains(name)
            ? throw new InvalidOperationException($"There is no scene {name}.")
            : scene => _ = new SceneObject("root", scene: scene);

        Scenes.Load("MasterScene");
        _ = SceneTransitionManager.Instance;
        // Only the Starbase entry has a side by side quality: Starbase stays loaded while the shop
        // is open, but ShopV2 goes on the way back.
        var settings = Set(SettingsAsset.Create<SectionSceneChangeSetting>(), "_sectionSceneSettings", new[]
        {
            new SectionSceneSetting { Scene = OrvexSceneType.Login, SectionIds = [SectionID.Login] },
            new SectionSceneSetting { Scene = OrvexSceneType.Starbase, SectionIds = [SectionID.Starbase_Exterior], SideBySideQualitySetting = QualityManagerSetting.MD },
            new SectionSceneSetting { Scene = OrvexSceneType.ShopV2, SectionIds = [SectionID.Shop] }
        });
        Set(SectionSceneChangeController.Instance, "_sectionSceneChangeSetting", settings);
        SectionSceneChangeController.Instance.SetupEventHandlers();
    }

    static T Set<T>(T target, string field, object value)
    {
        // The field is sought on T itself, so a renamed field, or a private one of a base type,
        // ends in a NullReferenceException here.
        typeof(T).GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(target, value);
        return target;
    }

    static string Loaded => string.Join(" ", Scenes.Loaded.Select(scene => scene.Name));

    static void GoTo(SectionID id, int frames = 40)
    {
        Assert.True(Hub.SectionManager.TriggerSectionChange(id, null));
        Step(frames);
    }

    [Fact]
    public void ASectionIsEnteredWhenItsSceneIsThereAndWhatNobodyKeepsGoes()
    {
        GoTo(SectionID.Starbase_Exterior, frames: 1);
        Assert.Equal(SectionID.AppInit, Hub.SectionManager.CurrentSection);
        Step(20);
        Assert.Equal((SectionID.Starbase_Exterior, "MasterScene Starbase"), (Hub.SectionManager.CurrentSection, Loaded));

        GoTo(SectionID.Shop);
        Assert.Equal((SectionID.Shop, "MasterScene Starbase ShopV2"), (Hub.SectionManager.CurrentSection, Loaded));
        Assert.Equal("ShopV2", Scenes.Active.Name);

        GoTo(SectionID.Starbase_Exterior);
        Assert.Equal((SectionID.Starbase_Exterior, "MasterScene Starbase"), (Hub.SectionManager.CurrentSection, Loaded));

        GoTo(SectionID.Login);
        Assert.Equal((SectionID.Login, "MasterScene login_sequence"), (Hub.SectionManager.CurrentSection, Loaded));
    }

    [Fact]
    public void AReloadWhileASceneIsLoadedStillGetsItsOwn()
    {
        GoTo(SectionID.Starbase_Exterior, frames: 2);
        Hub.SectionManager.CancelAllSectionChanges();
        GoTo(SectionID.Login);

        Assert.Equal(SectionID.Login, Hub.SectionManager.CurrentSection);
        Assert.Equal("login_sequence", Scenes.Active.Name);
    }

    [Fact]
    public void ASceneThatFailsIsTriedAgainAndOthersCanBeLoadedAfterIt()
    {
        missing.Add("ShopV2");
        // Eight frames of failing loads leave the change open. Once the name is cleared, the same
        // request succeeds without a second call.
        GoTo(SectionID.Shop, frames: 8);
        Assert.True(Hub.SectionManager.IsSectionChangeInProgress);
        missing.Clear();
        Step(40);
        Assert.Equal((SectionID.Shop, "MasterScene ShopV2"), (Hub.SectionManager.CurrentSection, Loaded));

        missing.Add("Starbase");
        // Even 200 failing frames don't end the change, so it has to be cancelled before Login can
        // be asked for.
        GoTo(SectionID.Starbase_Exterior, frames: 200);
        Assert.True(Hub.SectionManager.IsSectionChangeInProgress);
        Hub.SectionManager.CancelAllSectionChanges();
        GoTo(SectionID.Login);
        Assert.Equal(SectionID.Login, Hub.SectionManager.CurrentSection);
    }
}
