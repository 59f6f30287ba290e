/*
 * Chooses the section in which a player with an unfinished tutorial starts, and enters the slide
 * show or intro video on request. GetFirstSectionOverride takes the first section that an active
 * mission names and adds the parameter it needs. The two triggers go through Tell, which stores
 * the preference before it enters the section.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tutorial;

/// <summary>Leads those who left during a lesson back to where they were.</summary>
public partial class TutorialManager
{
    public const string InitialExperienceCompletedPlayerPref = "initial_experience_completed";

    public SectionData? GetFirstSectionOverride()
    {
        if (IsTutorialCompleted())
            return null;

        // Used only when there are no active missions. Otherwise the search replaces it, and if no
        // mission names a section, the result is null.
        SectionID? section = SectionID.Navigation_System;
        if (Missions.GetActiveMissions() is { Count: > 0 } missions)
            section = FindFirstSectionOverride(missions);
        else
            Debug.LogError("TutorialManager:IsCurrentMissionPartOfInitialExperience() There are no active missions in the MissionsService! Will start in Navigation_System section as a safety measure! Was this check performed too early in app lifecycle?");
        return section is { } wanted ? new SectionData { Section = wanted, Parameter = BuildSectionParameters(wanted)! } : null;
    }

    /// <summary>
    /// The order of the missions decides; those without a valid section are skipped.
    /// </summary>
    public static SectionID? FindFirstSectionOverride(IEnumerable<IMission> activeMissions) =>
        activeMissions.Select(static mission => mission.GetSectionOverride()).FirstOrDefault(static section => section != null);

    /// <summary>A map needs to know of which star.</summary>
    public static object? BuildSectionParameters(SectionID section) => section == SectionID.Navigation_System ? GetPlayersSystemId() : null;

    /// <summary>
    /// Needs the instance and its starbase service, so it can't be called before they exist.
    /// </summary>
    public static long GetPlayersSystemId() => Instance._starbaseServiceCached.Required.GetStarbaseAddress().System;

    public void TriggerSlideShowSection() => Tell(SectionID.SlideShow);

    public void TriggerIntroVideoSection() => Tell(SectionID.IntroVideo);

    /// <summary>The way into the game takes care of that by itself.</summary>
    public static bool IsInitialTutorialExperienceCompleted() => true;

    static void Tell(SectionID section)
    {
        // Written and saved before the section is entered, so the mark is already stored when the
        // new section begins.
        Preferences.SetInt(InitialExperienceCompletedPlayerPref, 1);
        Preferences.Save();
        section.Enter();
    }
}
