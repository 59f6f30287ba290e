using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Orvex.GeneratedEvents;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class AudioEventTests : StartBench
{
    [Fact]
    public void EachPartOfTheGameHasItsMusic()
    {
        Launch();
        EngineObject.Instantiate((SceneObject)AssetLibrary.Current!.Load("templates/Sounds", typeof(SceneObject))!);
        var music = (AudioSwitch)AudioManager.Instance!.Find("Music")!;
        Enter(GeneratedGameEvents.GameEvents.SECTIONCHANGE_Navigation_Galaxy_SECTION_ENTER);
        Assert.Equal("Map", music.Current);

        // A reload makes the bus forget everybody.
        Hub.Events.EventMessenger.ResetHandler();
        Hub.AudioEventCreator.OnApplicationReload();
        Enter(GeneratedGameEvents.GameEvents.SECTIONCHANGE_Starbase_Exterior_SECTION_ENTER);
        Assert.Equal("Starbase", music.Current);
    }

    [Theory]
    [InlineData(GeneratedGameEvents.GameEvents.UI_NAVIGATION_TAP_SYSTEM, "select")]
    [InlineData(GeneratedGameEvents.GameEvents.UI_NAVIGATION_TRAVEL_START, "course")]
    [InlineData(GeneratedGameEvents.GameEvents.UI_NAVIGATION_TRAVEL_STOP, "arrival")]
    [InlineData(GeneratedGameEvents.GameEvents.UI_NAVIGATION_FLEET_EXIT_SYSTEM, "warp")]
    [InlineData(GeneratedGameEvents.GameEvents.UI_BATTLE_BATTLE_START, "Battle")]
    [InlineData(GeneratedGameEvents.GameEvents.MUSIC_FACTIONS_NAV_SOLVANE, "Pilgrim")]
    public void TheMapIsHeard(GeneratedGameEvents.GameEvents gameEvent, string sound)
    {
        Launch();
        EngineObject.Instantiate((SceneObject)AssetLibrary.Current!.Load("templates/Sounds", typeof(SceneObject))!);
        Enter(gameEvent);
        Assert.True(AudioManager.Instance!.Find(sound)!.IsActive);
    }

    private static void Enter(GeneratedGameEvents.GameEvents gameEvent) => Hub.Events.EventMessenger.PostEvent(gameEvent, null);
}
