using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Starbase;

/// <summary>Hangs a name plate on each module of the rooms, and tells the plates how near the player is.</summary>
public class ModuleIconPopulator : Behaviour, IDataContextProvider
{
    [Stored] SceneObject _iconWidgetTemplate;
    [Stored] ViewportFollower _viewportFollower;
    [Stored] SectionID _activeInSection = SectionID.Starbase_Interior;

    readonly Dictionary<int, ModuleStatusIconWidget> _icons = [];
    bool _wasPanning;

    static StarbaseManager Station => StarbaseManager.Instance;

    /// <summary>Follows the node on the screen.</summary>
    public ModuleStatusIconWidget CreateIcon(Transform node, ModuleData data)
    {
        var icon = Instantiate(_iconWidgetTemplate, _viewportFollower.Transform).GetComponent<ModuleStatusIconWidget>()!;
        icon.SceneObject.SetActive(true);
        icon.Present(this, data);
        RebindIconFollowTransform(icon, node);
        return icon;
    }

    /// <summary>The module has another model.</summary>
    public void RebindIconFollowTransform(ModuleStatusIconWidget icon, Transform node) => _viewportFollower.AddBindData(node, icon.CachedRect);

    protected override void OnUpdate()
    {
        var station = Station;
        if (station == null)
            return;

        var isHere = _activeInSection.IsCurrent;
        if (isHere != _viewportFollower.SceneObject.ActiveSelf)
            Show(isHere);
        if (!isHere)
            return;

        if (Gestures.IsPanning && !_wasPanning)
            ModuleStatusIconWidget.TriggerCollapseAll();
        _wasPanning = Gestures.IsPanning;
        if (station.GetFrameProviderInterior() is not OrbitFrameProvider { Constraint.Radius: { } limits } view)
            return;

        var zoom = (view.Radius - limits.Min) / (limits.Max - limits.Min);
        foreach (var icon in _icons.Values)
            icon.NormalisedZoom = zoom;
    }

    void Show(bool isHere)
    {
        _viewportFollower.SceneObject.SetActive(isHere);
        Station.OnModuleVisualDataUpdatedEvent -= Populate;
        if (!isHere)
            return;

        Station.OnModuleVisualDataUpdatedEvent += Populate;
        Populate();
    }

    void Populate()
    {
        foreach (var visual in Station.InteriorModules)
        {
            if (_icons.TryGetValue(visual.ModuleID, out var icon) && icon != null)
                RebindIconFollowTransform(icon, visual.UiDetailAnchor);
            else
                _icons[visual.ModuleID] = CreateIcon(visual.UiDetailAnchor, visual.ModuleData);
        }

        // Signs of a station that has gone.
        foreach (var gone in _icons.Keys.Except(Station.InteriorModules.Select(static visual => visual.ModuleID)).ToList())
        {
            Destroy(_icons[gone].SceneObject);
            _icons.Remove(gone);
        }
    }
}
