/*
 * Chooses the light mode that shaders use for ships, and gives them the sun's position and colour.
 * A section change sets the target state and clears the current one; Update then applies the
 * target, and Set makes both equal, after which Update rests. The system view needs a sun, so that
 * state stays pending and is tried again until one turns up. A scene can replace the default
 * settings through SetSystemViewLightSettings.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Lights ships from the sun of the system on its map, and as at a station everywhere else.</summary>
public class UniverseLightModeManager : RuntimeSystem
{
    static readonly int ShipLightModeId = NameHash.Of("_ShipLightMode");
    static readonly int SunPositionId = NameHash.Of("_SunPosition");
    static readonly int LightVectorModifierId = NameHash.Of("_LightVectorModifier");
    static readonly int StarColorId = NameHash.Of("_StarColor");

    /// <summary>Seconds between two looks for a sun, which go through the whole scene: some systems have none.</summary>
    const double SearchStep = 0.5;

    [Stored] public SystemViewSettings DefaultLightModeSettings = new();

    SystemViewSettings? OverrideLightModeSettings;
    LightState _currentState;
    LightState _targetState;
    double _nextSearch;

    public enum LightState
    {
        None,
        SceneLight,
        Exterior,
        SystemView,
    }

    public override void Initialize()
    {
        (_currentState, _targetState) = (LightState.None, LightState.None);
        Hear(ref SectionManager.Entering, SectionManagerOnEnterSection);
    }

    public SectionManager.CheckFeedback SectionManagerOnEnterSection(SectionStatus status, SectionManager.SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionManager.SectionEnterPhases._04_SectionActivated)
        {
            // With the current state cleared below, a move from one system to the next applies
            // SystemView anew, though the mode is the same.
            _targetState = status.NextSection == SectionID.Navigation_System ? LightState.SystemView : LightState.Exterior;
            // The next system has another sun.
            (_currentState, _nextSearch) = (LightState.None, 0);
        }

        return SectionManager.CheckFeedback.Ignore;
    }

    public override void Update()
    {
        if (_currentState == _targetState || Clock.Time < _nextSearch)
            return;

        switch (_targetState)
        {
            case LightState.SceneLight:
                SetSceneLight();
                break;
            case LightState.Exterior:
                SetExteriorLight();
                break;
            case LightState.SystemView:
                SetSystemViewLight();
                break;
        }
    }

    public void SetSceneLight() => Set(LightState.SceneLight, 1);

    public void SetExteriorLight() => Set(LightState.Exterior, 0);

    /// <summary>Waits for a sun where there is none yet.</summary>
    public void SetSystemViewLight()
    {
        var settings = OverrideLightModeSettings ?? DefaultLightModeSettings;
        // A transform from the settings wins over the tagged star and spares the search.
        var source = settings.PointLightTransform != null ? settings.PointLightTransform : FindDefaultLightSource();
        if (source == null)
        {
            // The states stay unequal, so Update comes back after half a second; until then
            // shaders keep the mode and sun they had.
            _nextSearch = Clock.Time + SearchStep;
            return;
        }

        Set(LightState.SystemView, 2);
        Shader.Globals.SetVector(SunPositionId, new Vector4(source.Position, 0));
        Shader.Globals.SetVector(LightVectorModifierId, new Vector4(settings.PointLightModifier, 0));
        // Intensity scales the colour, so 2 doubles it; a star that names no light counts as
        // white.
        Shader.Globals.SetColor(StarColorId, source.GetComponent<StarLightProperties>() is { SourceLight: { } light } ? light.Color * light.Intensity : Color.White);
    }

    /// <summary>
    /// Only stores the settings: they count from the next run of SetSystemViewLight, not for a sun
    /// that is already set.
    /// </summary>
    public void SetSystemViewLightSettings(SystemViewSettings settings) => OverrideLightModeSettings = settings;

    public Transform? FindDefaultLightSource() => Scenes.FindWithTag(Star.StarTag)?.Transform;

    /// <summary>
    /// Sets both states, so that Update doesn't undo a mode that was set by a direct call. The mode
    /// is the shader's own number, not the enum's value: SystemView is 2 here but 3 in LightState.
    /// </summary>
    void Set(LightState state, int mode)
    {
        _currentState = _targetState = state;
        Shader.Globals.SetFloat(ShipLightModeId, mode);
    }

    [Serializable]
    public class SystemViewSettings
    {
        [Stored] public Vector3 PointLightModifier;
        [Stored(Optional = true)] public Transform? PointLightTransform;
    }
}
