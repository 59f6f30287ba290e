/*
 * Lists the player's fleets that have a ship, one field for each, and lends out the smaller parts
 * those fields are built from. Enabling it fetches the fleets and binds the fields; each fleet
 * field then asks this singleton for officer and buff fields, and disabling makes them give their
 * parts back. Fleet fields are kept and reused here, while labels, officer fields and buff fields
 * go through pools.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Officers.QATools;

/// <summary>Lays open where the figures of the player's fleets come from. It changes nothing, and reads anew whenever it is opened.</summary>
public class DebugFleetStatsController : MonoSingleton<DebugFleetStatsController>
{
    static readonly string[] StatOptions = [.. Enumerable.Range(0, StatType.Length).Select(StatType.IndexToKey)];

    [Stored] SceneObject _panel;
    [Stored] Transform _contentContainer;
    [Stored] DebugUILabel _label;
    [Stored] DebugUIFleetField _fleetField;
    [Stored] DebugUIOfficerField _officerField;
    [Stored] DebugUIBuffField _buffField;

    readonly List<DebugUIFleetField> _fleetFields = [];
    ObjectPool<DebugUILabel> LabelPool => field ??= PoolOf(_label);
    ObjectPool<DebugUIOfficerField> OfficerFieldPool => field ??= PoolOf(_officerField);
    ObjectPool<DebugUIBuffField> BuffFieldPool => field ??= PoolOf(_buffField);

    protected override void OnEnabled()
    {
        var fleets = Hub.App.Services.GetService<FleetService>()?.GetAllPlayerFleets().FindAll(static fleet => fleet?.HasShip == true) ?? [];
        // The list only grows: after five fleets, a visit with three reuses the first three fields
        // and hides the other two.
        while (_fleetFields.Count < fleets.Count)
            _fleetFields.Add(Place(Instantiate(_fleetField, _contentContainer), _contentContainer));
        for (var i = 0; i < _fleetFields.Count; i++)
        {
            _fleetFields[i].SetShown(i < fleets.Count);
            if (i < fleets.Count)
                _fleetFields[i].BindData(fleets[i], StatOptions);
        }
    }

    protected override void OnDisabled() => _fleetFields.ForEach(static field => field.ReturnParts());

    public void TogglePanel() => _panel.SetActive(!_panel.ActiveSelf);

    public void Close() => _panel.SetActive(false);

    public DebugUILabel GetUILabel(Transform parent) => Place(LabelPool.Get(), parent);
    public DebugUIOfficerField GetOfficerField(Transform parent) => Place(OfficerFieldPool.Get(), parent);
    public DebugUIBuffField GetBuffField(Transform parent) => Place(BuffFieldPool.Get(), parent);
    public void ReturnUILabel(DebugUILabel label) => LabelPool.Release(label);

    public void ReturnOfficerField(DebugUIOfficerField field)
    {
        // Its parts go back first, since an officer field in the pool would otherwise keep the
        // condition labels of its abilities.
        field.ReturnParts();
        OfficerFieldPool.Release(field);
    }

    public void ReturnBuffField(DebugUIBuffField field)
    {
        field.ReturnParts();
        BuffFieldPool.Release(field);
    }

    /// <summary>
    /// Getting runs no action of the pool, so Place must attach and show the element; releasing
    /// hides it and parks it under this object, away from the field that used it.
    /// </summary>
    ObjectPool<T> PoolOf<T>(T template) where T : Behaviour => new(() => Instantiate(template, Transform), null, element =>
    {
        element.SceneObject.SetActive(false);
        element.Transform.SetParent(Transform, false);
    });

    static T Place<T>(T element, Transform parent) where T : Behaviour
    {
        element.Transform.SetParent(parent, false);
        // Puts a reused element last, so rows stand in the order in which they were asked for.
        element.Transform.SiblingIndex = parent.Children.Count - 1;
        element.SceneObject.SetActive(true);
        return element;
    }
}
