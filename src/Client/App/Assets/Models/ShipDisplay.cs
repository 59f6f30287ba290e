/*
 * Setting ArtId, or the start of the object, hands the art id to one PrefabLoadAndShow, which is
 * stopped when the object is destroyed.
 */
using Vantro.Client.Utils;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

/// <summary>Shows a ship by the art id of its hull.</summary>
public class ShipDisplay : Behaviour
{
    [Stored] long artId = ShipsIndex.FallbackKey;

    readonly PrefabLoadAndShow<ShipDefinition> _ship = new();

    public long ArtId
    {
        get => artId;
        set
        {
            artId = value;
            Show();
        }
    }

    public bool IsLoading => _ship.IsLoading;

    protected override void OnStarted() => Show();

    protected override void OnDestroyed() => _ship.StopLoadAndShowPrefab();

    void Show()
    {
        // When this returns false for the id, the fallback ship is asked for instead.
        if (!_ship.LoadPrefabAndShow(artId, Transform, SceneObject, null, null))
            _ship.LoadPrefabAndShow(ShipsIndex.FallbackKey, Transform, SceneObject, null, null);
    }
}
