using System;
using System.Collections.Generic;

namespace Vantro.Sections.Events;

/// <summary>Tells sounds and effects which section was entered or left.</summary>
public class SectionChangeEventTriggers : Behaviour
{
    static readonly Dictionary<SectionID, GameEvents> EnterEvents = FindEvents("ENTER");
    static readonly Dictionary<SectionID, GameEvents> ExitEvents = FindEvents("EXIT");

    static SectionManager Sections => Hub.SectionManager;

    protected override void OnStarted()
    {
        Sections.OnEnterSection += OnEnterSection;
        Sections.OnLeaveSection += OnLeaveSection;
    }

    public CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
            Post(EnterEvents, status.NextSection);
        return CheckFeedback.Ignore;
    }

    public CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._04_SectionWasDeactivated)
            Post(ExitEvents, status.CurrentSection);
        return CheckFeedback.Ignore;
    }

    static void Post(Dictionary<SectionID, GameEvents> events, SectionID section)
    {
        if (events.TryGetValue(section, out var gameEvent))
            gameEvent.Post();
    }

    static Dictionary<SectionID, GameEvents> FindEvents(string change)
    {
        var found = new Dictionary<SectionID, GameEvents>();
        foreach (var section in Enum.GetValues<SectionID>())
        {
            if (Enum.TryParse<GameEvents>($"SECTIONCHANGE_{section}_SECTION_{change}", out var gameEvent))
                found[section] = gameEvent;
        }

        return found;
    }
}
