namespace Vantro.Client.Sections;

/// <summary>Groups of sections, and the changes between them that begin and end a game session.</summary>
public static class Utils
{
    /// <summary>The player isn't in the game yet, or not any more.</summary>
    public static bool IsAppInitSection(SectionID id) => id is
        SectionID.AppInit or SectionID.Login or SectionID.SlideShow or SectionID.IntroVideo or
        SectionID.Reentry or SectionID.PrepareForReentry;

    public static bool IsAppAccountHandlingSection(SectionID id) => IsAppInitSection(id) || id == SectionID.GameSettings;

    public static bool IsCoreSection(SectionID id) => id is
        SectionID.Starbase_Interior or SectionID.Starbase_Exterior or
        SectionID.Navigation_Galaxy or SectionID.Navigation_System;

    public static bool IsLeavingGameSessionStartSection(SectionStatus status) =>
        IsAppInitSection(status.CurrentSection) && !IsAppInitSection(status.NextSection);

    public static bool IsEnteringGameSessionStartSection(SectionEnterPhases phase, SectionStatus status)
    {
        var (from, to) = Change(phase, status);
        return IsAppInitSection(from) && !IsAppInitSection(to);
    }

    public static bool IsEnteringGameSessionEndSection(SectionEnterPhases phase, SectionStatus status) =>
        Change(phase, status).To == SectionID.Reentry;

    /// <summary>The status moves on between the second and the third phase.</summary>
    static (SectionID From, SectionID To) Change(SectionEnterPhases phase, SectionStatus status) =>
        phase < SectionEnterPhases._03_ActivateSection
            ? (status.CurrentSection, status.NextSection)
            : (status.PreviousSection, status.CurrentSection);
}
