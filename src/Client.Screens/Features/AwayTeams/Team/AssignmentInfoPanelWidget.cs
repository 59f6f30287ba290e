using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>How the team that the player puts together would fare.</summary>
public class AssignmentInfoPanelWidget : Widget<AwayTeamsAssignmentDataContext>
{
    static readonly int LoadingState = NameHash.Of("LoadingState"), GreenMultiplier = NameHash.Of("GreenMultiplier"), HasTraits = NameHash.Of("HasTraits"),
        MaxCritSuccess = NameHash.Of("MaxCritSuccess");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _successChance;
    [Stored] Widget _successChanceBar;
    [Stored] TextLocalizer _criticalSuccessChance;
    [Stored] Widget _criticalSuccessChanceBar;
    [Stored] TextLocalizer _rewardMultiplier;
    [Stored] TextLocalizer _keyStatName;
    [Stored] TextLocalizer _keyStat;
    [Stored] AssignmentTraitWidget[] _traits = [];

    protected override void SetWidgetData()
    {
        var (assignment, figures) = (m_context.AwayAssignment, m_context.AwayAssignment.Parameters);
        _animator.SetIntegerSafe(LoadingState, (int)figures.FetchStatus);
        _animator.SetBoolSafe(GreenMultiplier, figures.RewardMultiplier > 1);
        _animator.SetBoolSafe(MaxCritSuccess, assignment.IsCriticalChanceAtMax);
        _animator.SetBoolSafe(HasTraits, assignment.HasTraits);
        _successChance.SetTextParameters(figures.SuccessChance);
        _successChanceBar.Present(m_provider, figures.SuccessChanceProgressData);
        _criticalSuccessChance.SetTextParameters(figures.CriticalSuccessChance);
        _criticalSuccessChanceBar.Present(m_provider, figures.CriticalSuccessProgressData);
        _rewardMultiplier.SetTextParameters(figures.RewardMultiplier);
        _keyStatName.SetIdentifierParams((int)assignment.KeyStat);
        _keyStat.SetTextParameters(assignment.KeyStat switch
        {
            OfficerCoreStatType.Attack => figures.TotalOfficersAttack,
            OfficerCoreStatType.Defense => figures.TotalOfficersDefense,
            _ => figures.TotalOfficersHealth
        });

        var wanted = assignment.AssignmentTraits.Select(trait => m_context.AssignmentTraitContexts[trait.Spec?.Id ?? 0]).ToList();
        for (var i = 0; i < _traits.Length; i++)
        {
            _traits[i].SetShown(i < wanted.Count);
            _traits[i].Present(m_provider, i < wanted.Count ? wanted[i] : null);
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        _successChanceBar.Drop();
        _criticalSuccessChanceBar.Drop();
        foreach (var trait in _traits)
            trait.Drop();
    }
}
