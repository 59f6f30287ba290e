using System.Linq;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>What a player has done: the figures that count most, and a list of all others. It fills when the answer comes.</summary>
public class PlayerStatsWidget : Widget<IUserStats>, IDataContextProvider
{
    [Stored] BaseListContainer _mainGroup;
    [Stored] BaseListContainer _statsList;
    [Stored] bool _enableGroups;
    [Stored] Animator _animator;
    [Stored] string _loadingCustomId = "";

    LoadingAnimatorBlackboard _loading;

    protected override void OnCreated() => _loading = new LoadingAnimatorBlackboard(_animator, _loadingCustomId);

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if ((dirtyFlags & ~PlayerStats.DirtyFlagsConsts.FETCH_STATUS) != 0)
            RefreshAppearance();
        else
            ShowStatus();
    }

    protected override void SetWidgetData()
    {
        ShowStatus();
        _mainGroup.ClearAndGenerateContents(this, m_context.PrimaryStats.ToList());
        if (_enableGroups)
            _statsList.ClearAndGenerateContents(this, m_context.SecondaryStats.ToList(), m_context.StatGroups);
        else
            _statsList.ClearAndGenerateContents(this, m_context.SecondaryStats.ToList());
    }

    protected override void ClearWidgetData()
    {
        _loading.Status = LoadingAnimatorStatus.Error;
        _mainGroup.ClearContents();
        _statsList.ClearContents();
    }

    /// <summary>What was known before stays while it is asked for again.</summary>
    void ShowStatus()
    {
        _loading.Status = m_context.FetchStatus switch
        {
            DataStatus.Loading when m_context.PrimaryStats.Count > 0 => LoadingAnimatorStatus.Done,
            DataStatus.Done when m_context.PrimaryStats.Count + m_context.SecondaryStats.Count == 0 => LoadingAnimatorStatus.Error,
            var status => status.ToLoadingAnimatorStatus()
        };
    }
}
