/*
 * Switches four still pictures by the type given. Each call sets all four, so the picture shown
 * before goes off without being remembered.
 */
using Vantro.Engine;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>For templates: one still picture for each of four kinds of things.</summary>
public class TEMPImageSwitcher : Behaviour
{
    [Stored] SceneObject _miningObject;
    [Stored] SceneObject _missionObject;
    [Stored] SceneObject _starNodeObject;
    [Stored] SceneObject _housingObject;

    public void ActivateImage(ObjectViewerType type)
    {
        _miningObject.SetActive(type == ObjectViewerType.Mining);
        _missionObject.SetActive(type == ObjectViewerType.Missions);
        _starNodeObject.SetActive(type == ObjectViewerType.StarNode);
        _housingObject.SetActive(type == ObjectViewerType.PlayerBaseContainer);
    }

    /// <summary>
    /// INVALID equals none of the four types, so every picture goes off.
    /// </summary>
    public void DisableImages() => ActivateImage(ObjectViewerType.INVALID);
}
