using System;
using System.Linq;
using Flags = Vantro.Orvex.Missions.MissionContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Missions;

/// <summary>The missions, of which the player picks one to read about.</summary>
public class MissionsListViewController : ViewController<MissionContext>, IDataContextProvider
{
    const float Middle = 0.5f;

    /// <summary>So many rows leave room to tell where there are more.</summary>
    const int Few = 2;

    /// <summary>The lists that are shown here. Others have places of their own.</summary>
    [Stored] MissionListView[] _targetViews = [];
    [Stored] SelectableListBase _missionList;
    [Stored(Optional = true)] SceneObject? _more;

    long? _shown;

    public SelectableListBase MissionList => _missionList;

    protected override void OnEnabled() => Hear(ref _missionList.SelectedElementChangedEvent, OnSelectedElementChanged);

    public bool IsTargetView(MissionListView view) => Array.IndexOf(_targetViews, view) >= 0;

    public void SelectElement()
    {
        var index = IsTargetView(m_context.CurrentListView) ? m_context.CurrentIndex : -1;
        _missionList.SelectElement(index);
        // Where the player has scrolled on since, the list stays there.
        var selected = index >= 0 ? m_context.SelectedMission?.Id : null;
        if (index > 0 && selected != _shown)
            _missionList.TryScrollToIndex(index, Middle, Middle, 0, null);
        _shown = selected;
    }

    protected override void OnDidBindCanvasContext()
    {
        HandleReactiveEvent(Flags.Everything);
        Hear(m_context.DirtyFlagsObservable, HandleReactiveEvent, Flags.MISSION_LIST | Flags.MISSION_FAVOURITE | Flags.MISSION_ARCHIVE | Flags.SELECTED_MISSION | Flags.VIEW);
    }

    void HandleReactiveEvent(int flags)
    {
        if ((flags & ~Flags.SELECTED_MISSION) != 0)
            _missionList.ClearAndGenerateContents(this, IsTargetView(m_context.CurrentListView) ? m_context.Missions.ToList() : new System.Collections.Generic.List<IMission>());
        if (_more != null)
            _more.SetActive(m_context is { CurrentListView: MissionListView.Accepted, ListCount: > 0 and <= Few });
        SelectElement();
    }

    void OnSelectedElementChanged(int index, object? mission)
    {
        if (m_context != null && index >= 0)
            m_context.CurrentIndex = index;
    }
}
