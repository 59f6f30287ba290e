namespace Vantro.Orvex.Navigation;

/// <summary>The sky around the galaxy. Most systems have one of their own.</summary>
public class DeepSpace : Behaviour
{
    static int s_shown;

    [Stored] int _seed = 7;
    [Stored] Color _ambient = new(0.10f, 0.13f, 0.20f);

    protected override void OnCreated()
    {
        // Without a window nobody sees it.
        if (GraphicsDevice.Current == null)
            return;

        var stars = StarField.Create(_seed);
        stars.Transform.SetParent(Transform, false);
        stars.Layer = SceneObject.Layer;
    }

    protected override void OnEnabled()
    {
        Surroundings.AmbientLight = _ambient;
        s_shown++;
        ShowClouds();
    }

    protected override void OnDisabled()
    {
        s_shown--;
        ShowClouds();
    }

    /// <summary>The station has a camera for its own sky, which this doesn't concern.</summary>
    static void ShowClouds()
    {
        foreach (var sky in Scenes.FindAll<MapSky>(includeInactive: true))
            sky.ShowsDeepSpace = s_shown > 0;
    }
}
