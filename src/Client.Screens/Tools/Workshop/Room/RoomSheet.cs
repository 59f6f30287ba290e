using System.Collections;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>A room in which a ship can be put on the table. It stands for what a phone sees, and for the phone's sense of where that is.</summary>
public sealed class RoomSheet : Behaviour, IArSession
{
    [Stored] ArManager _viewer;
    [Stored] AssetBundleResource _ship = new();
    [Stored] Camera _eye;

    /// <summary>The middle of its top, and how far that reaches to the sides and to the back.</summary>
    [Stored] Vector3 _table;
    [Stored] Vector2 _tableReach;
    [Stored] Label _news;
    [Stored] Label _tool;

    readonly ArContext _context = new();

    public bool ShowsTracking { set => _news.Text = value ? "Looking for a place" : _news.Text; }

    public bool TryHit(Vector2 viewportPoint, out Vector3 position)
    {
        var ray = _eye.ScreenRay(viewportPoint * Screen.Size);
        if (TryHitLevel(ray, _table.Y, out position) && Vector3.Abs(position - _table) is var away && away.X <= _tableReach.X && away.Z <= _tableReach.Y)
            return true;
        return TryHitLevel(ray, 0, out position);
    }

    public void NextTool() => _context.SwitchToNextControlState();

    public void Clear() => _context.TriggerResetSessionEvent();

    protected override void OnCreated()
    {
        ArManager.Session = this;
        _context.SurfaceDetectedEvent += () => _news.Text = "Tap to put the ship there";
        _context.ShipPlacedEvent += () => _news.Text = "Drag the ship, turn the wheel";
        _context.OnControlStateChangedEvent += tool => _tool.Text = tool.ToString();
    }

    protected override void OnStarted()
    {
        _viewer.BindContext(_context);
        StartRoutine(BringShip());
    }

    protected override void OnDestroyed() => ArManager.Session = null;

    static bool TryHitLevel(Ray ray, float height, out Vector3 position)
    {
        var distance = (height - ray.Origin.Y) / ray.Direction.Y;
        position = ray.At(distance);
        return float.IsFinite(distance) && distance > 0;
    }

    IEnumerator BringShip()
    {
        yield return WaitForLoadedResource.LoadAndWait(_ship, SceneObject, bootStrapLoad: true);
        _viewer.TakeShip(_ship);
    }
}
