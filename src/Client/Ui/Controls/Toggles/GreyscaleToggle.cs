/*
 * Tints the graphic on its own object, which it looks up on each enabling.
 */
namespace Vantro.Client.UI;

/// <summary>Lays a grey tint over what its graphic covers, or nothing.</summary>
public class GreyscaleToggle : Behaviour
{
    static readonly Color _grey = new(0.3f, 0.59f, 0.11f);
    static readonly Color _noAlpha = Color.Clear;

    Graphic? _graphic;
    bool _greyscaleEnabled;

    public bool GreyscaleEnabled
    {
        get => _greyscaleEnabled;
        set
        {
            _greyscaleEnabled = value;
            // Switching off makes the graphic transparent and doesn't deactivate it; without a
            // graphic only the flag changes.
            if (_graphic != null)
                _graphic.Color = value ? _grey : _noAlpha;
        }
    }

    protected override void OnEnabled() => _graphic = GetComponent<Graphic>();
}
