namespace Vantro.Orvex.AwayTeams;

/// <summary>A screen on which officers are chosen for a task.</summary>
public interface IAwayTeamOwner : IDataContextProvider
{
    AwayAssignmentInstance? AwayAssignment { get; }
}

/// <summary>A dot for each trait that helps with the task: bright for a learnt one, dim for one that could be learnt.</summary>
public class OfficerTraitsDotsWidget : Widget<Officer>
{
    [Stored] Graphic[] _dots = [];
    [Stored] Color _unlocked;
    [Stored] Color _locked;
    [Stored] Color _missing;

    protected override void SetWidgetData()
    {
        var traits = (m_provider as IAwayTeamOwner)?.AwayAssignment is { } assignment ? m_context.GetAssignmentCriticalTraits(assignment) : [];
        for (var i = 0; i < _dots.Length; i++)
        {
            _dots[i].SceneObject.SetActive(i < traits.Count);
            if (i < traits.Count)
                _dots[i].Color = traits[i].State switch { OfficerTraitState.Unlocked => _unlocked, OfficerTraitState.Locked => _locked, _ => _missing };
        }
    }
}
