/*
 * Listens for section changes while sections are being entered, and sets each configured object
 * active or inactive by whether its config lists the current section.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Switches scene objects on in their sections and off in all others.</summary>
public class SectionAwareObjectActivator : Behaviour
{
    [Stored] SectionObjectConfig[] _configs = [];

    [Serializable]
    public class SectionObjectConfig
    {
        [Stored] public SceneObject[] ObjectsToToggle = [];
        /// <summary>
        /// Left empty, it keeps the objects off in every section.
        /// </summary>
        [Stored(Optional = true)] public List<SectionID> Sections = new();
    }

    protected override void OnEnabled() => Hear(ref SectionManager.Entering, OnEnterSection);

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        // Other phases pass untouched, and all are answered with Ok. For an object in several
        // configs the last one decides.
        if (phase == SectionEnterPhases._03_ActivateSection)
            foreach (var config in _configs)
                foreach (var sceneObject in config.ObjectsToToggle)
                    sceneObject.SetActive(config.Sections.Contains(status.CurrentSection));
        return CheckFeedback.Ok;
    }
}
