using System;

namespace Vantro.Orvex.Missions;

/// <summary>What steps and conditions are called.</summary>
public partial class MissionsLocaleSettings
{
    public const string RequirementsStaticCategory = "missions_requirements";

    // What a condition names is a text itself. It is called the same before it is judged.
    [Stored]
    MissionElementInfo _requirementElementInfo = new()
    {
        Title = new LocaleTextContext("requirement_{0}", RequirementsStaticCategory) { OverrideBaseIdentifier = true, ForceLocalizeParams = true },
        TooltipUnknownTitle = new LocaleTextContext("requirement_{0}", RequirementsStaticCategory) { OverrideBaseIdentifier = true, ForceLocalizeParams = true },
        SupportUnknownState = true
    };

    [Stored]
    MissionElementInfo _objectiveElementInfo = new()
    {
        Title = Text(DynamicTitleIdFormat, MissionsDynamicCategory), TooltipUnknownTitle = Text(DynamicTitleIdFormat, MissionsDynamicCategory), SupportUnknownState = true
    };

    [Stored] MissionElementInfo _dailyElementInfo = new() { Title = Text(DynamicTitleIdFormat, DailyDynamicCategory) };
    [Stored] LocaleTextContext _missionDone = Text("rewards_title", MissionsStaticCategory);
    [Stored] LocaleTextContext _unknownStep = Text("unknown_step", MissionsStaticCategory);

    /// <summary>Stands over the name of a mission whose objectives are all done.</summary>
    public LocaleTextContext MissionDone => _missionDone;

    /// <summary>What follows a decision that the player has yet to make.</summary>
    public LocaleTextContext UnknownStep => _unknownStep;

    /// <summary>The texts of one kind, and in which states it has any.</summary>
    [Serializable]
    public class MissionElementInfo
    {
        [Stored] public LocaleTextContext Title = new();
        [Stored] public LocaleTextContext Narrative = new();
        [Stored] public bool SupportUnknownState;
        [Stored] public bool SupportActiveState = true;
        [Stored] public bool SupportCompleteState = true;
        [Stored] public bool SupportFailedState = true;

        /// <summary>Shown before the element's turn has come.</summary>
        [Stored] public LocaleTextContext TooltipUnknownTitle = new();

        /// <inheritdoc cref="TooltipUnknownTitle"/>
        [Stored] public LocaleTextContext TooltipUnknownNarrative = new();
        [Stored] public LocaleTextContext TooltipActiveTitle = new();
        [Stored] public LocaleTextContext TooltipActiveNarrative = new();
        [Stored] public LocaleTextContext TooltipCompletedTitle = new();
        [Stored] public LocaleTextContext TooltipCompletedNarrative = new();
        [Stored] public LocaleTextContext TooltipFailedTitle = new();
        [Stored] public LocaleTextContext TooltipFailedNarrative = new();

        public bool Supports(ObjectiveState state) => state switch
        {
            ObjectiveState.None => SupportUnknownState,
            ObjectiveState.Active => SupportActiveState,
            ObjectiveState.Complete => SupportCompleteState,
            ObjectiveState.Failed => SupportFailedState,
            _ => throw new ArgumentOutOfRangeException(nameof(state), state, null)
        };
    }

    /// <returns>False when such a thing has no texts.</returns>
    public bool TryGetElementInfo(MissionElementTypes type, ObjectiveState state, ref LocaleTextContext? textContext, ref LocaleTextContext? narrativeContext)
    {
        (textContext, narrativeContext) = (null, null);
        return InfoOf(type) is { } info && TryGetElementInfo(info, state, ref textContext, ref narrativeContext);
    }

    public static bool TryGetElementInfo(MissionElementInfo info, ObjectiveState state, ref LocaleTextContext? textContext, ref LocaleTextContext? narrativeContext)
    {
        (textContext, narrativeContext) = state == ObjectiveState.None ? (info.TooltipUnknownTitle, info.TooltipUnknownNarrative) : (info.Title, info.Narrative);
        return info.Supports(state);
    }

    /// <returns>False when there is nothing more to say.</returns>
    public bool TryGetTooltip(MissionElementTypes type, ObjectiveState state, ref LocaleTextContext? titleContext, ref LocaleTextContext? narrativeContext)
    {
        (titleContext, narrativeContext) = (null, null);
        return InfoOf(type) is { } info && TryGetTooltip(info, state, ref titleContext, ref narrativeContext);
    }

    public static bool TryGetTooltip(MissionElementInfo info, ObjectiveState state, ref LocaleTextContext? titleContext, ref LocaleTextContext? narrativeContext)
    {
        (titleContext, narrativeContext) = state switch
        {
            ObjectiveState.None => (info.TooltipUnknownTitle, info.TooltipUnknownNarrative),
            ObjectiveState.Active => (info.TooltipActiveTitle, info.TooltipActiveNarrative),
            ObjectiveState.Complete => (info.TooltipCompletedTitle, info.TooltipCompletedNarrative),
            _ => (info.TooltipFailedTitle, info.TooltipFailedNarrative)
        };
        return info.Supports(state) && !LocaleTextContext.IsNullOrEmpty(narrativeContext);
    }

    MissionElementInfo? InfoOf(MissionElementTypes type) => type switch
    {
        MissionElementTypes.Unknown => null,
        MissionElementTypes.Requirement => _requirementElementInfo,
        MissionElementTypes.StandardObjective => _objectiveElementInfo,
        MissionElementTypes.DailyObjective => _dailyElementInfo,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null)
    };
}
