namespace Vantro.Client.Audio;

/// <summary>Gives the music to all that change it in a scene.</summary>
public class MusicSceneRoot : Behaviour
{
    [Stored] SceneObject _rootCanvas;

    protected override void OnCreated()
    {
        var controller = Scenes.FindAny<MusicController>();
        foreach (var change in _rootCanvas.GetComponentsInChildren<MusicSwitch>())
            change.Controller = controller;
    }
}
