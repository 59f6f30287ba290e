using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>A task that didn't work out: where the team was, how good its chance had been, and what it would have brought.</summary>
public class LostTaskWidget : Widget<AwayAssignmentInstance>
{
    /// <summary>A painting of the task.</summary>
    [Stored] ImageSelector _place;

    /// <summary>Who was there.</summary>
    [Stored] Label _team;
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _words;
    [Stored] TextLocalizer _chance;
    [Stored] Widget _chanceBar;
    [Stored] AssignmentRewardWidget _missed;

    protected override void SetWidgetData()
    {
        _place.SetIdentifierParams(m_context.IdRefs.LocaId);
        _team.Text = LocaleUtilities.List([.. m_context.AssignedOfficersIds.Select(static id => InventoryManager.Instance.GetOfficerById(id)).OfType<Officer>()
            .Select(static officer => LocaleUtilities.Localize(AwayTeamsManager.Instance.LocaleSettings.NameOf(officer), false, false))]);
        _title.SetIdentifierParams(m_context.IdRefs.LocaId);
        _words.SetIdentifierParams(m_context.IdRefs.LocaId);
        _chance.SetTextParameters(m_context.Parameters.SuccessChance);
        _chanceBar.Present(m_provider, m_context.Parameters.SuccessChanceProgressData);
        _missed.Present(m_provider, m_context.Parameters.RewardsList);
    }

    protected override void OnAboutToReleaseContext()
    {
        _chanceBar.Drop();
        _missed.Drop();
    }
}
