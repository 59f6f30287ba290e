using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Missions;

/// <summary>What steps and conditions are called.</summary>
public partial class MissionsLocaleSettings
{
    [Stored] MissionElementInfo _objectiveElementInfo = new() { Title = Text(DynamicTitleIdFormat, MissionsDynamicCategory), TooltipUnknownTitle = Text("unknown_step", MissionsStaticCategory) };

    [Stored] LocaleTextContext _missionDone = Text("rewards_title", MissionsStaticCategory);

    /// <summary>Stands over the name of a mission whose objectives are all done.</summary>
    public LocaleTextContext MissionDone => _missionDone;

    /// <summary>The texts of one kind.</summary>
    [Serializable]
    public class MissionElementInfo
    {
        [Stored] public LocaleTextContext Title = new();
        [Stored] public LocaleTextContext Narrative = new();

        /// <summary>Before the player knows more.</summary>
        [Stored] public LocaleTextContext TooltipUnknownTitle = new();

        /// <inheritdoc cref="TooltipUnknownTitle"/>
        [Stored] public LocaleTextContext TooltipUnknownNarrative = new();
    }

    /// <returns>False when such a thing has no texts.</returns>
    public bool TryGetElementInfo(MissionElementTypes type, ObjectiveState state, ref LocaleTextContext? textContext, ref LocaleTextContext? narrativeContext)
    {
        (textContext, narrativeContext) = (null, null);
        return type == MissionElementTypes.StandardObjective && TryGetElementInfo(_objectiveElementInfo, state, ref textContext, ref narrativeContext);
    }

    public static bool TryGetElementInfo(MissionElementInfo info, ObjectiveState state, ref LocaleTextContext? textContext, ref LocaleTextContext? narrativeContext)
    {
        (textContext, narrativeContext) = state == ObjectiveState.None ? (info.TooltipUnknownTitle, info.TooltipUnknownNarrative) : (info.Title, info.Narrative);
        return true;
    }
}
