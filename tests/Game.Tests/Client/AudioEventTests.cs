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

    private static void Enter(GeneratedGameEvents.GameEvents gameEvent) => Hub.Events.EventMessenger.PostEvent(gameEvent, null);
}
