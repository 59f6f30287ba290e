/*
 * Switches scene objects on and off by the element they are mapped to, and can put them back as
 * they were. OnStarted calls Reset, which records each object's state the first time it meets it
 * and restores that state on later calls. A switch made before that first Reset would be recorded
 * as the original state.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>Lets the film of an opening chest show only what the chest has.</summary>
public class ChestCinematicParameterBridge : Behaviour
{
    public enum Element
    {
        PartialProgress, Grade
    }

    [Serializable]
    public class ElementMap
    {
        public enum Status
        {
            Uninitialised = -1, Disabled, Enabled
        }

        [Stored] public SceneObject SceneObject = null!;
        [Stored] public Element Element;
        /// <summary>
        /// Starts as Uninitialised because the enum's zero value is Disabled, with which the first
        /// Reset would hide the object instead of recording its state.
        /// </summary>
        [NonSerialized] public Status OriginalStatus = Status.Uninitialised;
    }

    [Stored] List<ElementMap> _elements = [];

    protected override void OnStarted() => Reset();

    /// <summary>Everything as the film began.</summary>
    public void Reset()
    {
        foreach (var map in _elements)
        {
            if (map.OriginalStatus == ElementMap.Status.Uninitialised)
                map.OriginalStatus = map.SceneObject.ActiveSelf ? ElementMap.Status.Enabled : ElementMap.Status.Disabled;
            map.SceneObject.SetActive(map.OriginalStatus == ElementMap.Status.Enabled);
        }
    }

    public void SetElementEnabled(Element element) => SetElementEnabledState(element, true);
    public void SetElementDisabled(Element element) => SetElementEnabledState(element, false);

    void SetElementEnabledState(Element element, bool enabled)
    {
        foreach (var map in _elements)
        {
            // The loop goes on after a match, since several objects may share one element.
            if (map.Element == element)
                map.SceneObject.SetActive(enabled);
        }
    }
}
