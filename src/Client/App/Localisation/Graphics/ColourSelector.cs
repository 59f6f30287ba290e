/*
 * Looks up the colour of the identifier and puts it on the target, with an opacity that may come
 * from the colour, the override or the target itself. The setters only mark a change; Localize
 * applies it, and does nothing while disabled or unchanged.
 */
namespace Vantro.Client.UI;

/// <summary>Gives the graphic beside it the colour of an id. Without such a colour it can't be seen.</summary>
public class ColourSelector : GraphicLocalizer<Graphic, Color>
{
    public const string CommonColourWhiteIdentifier = "Common/White";
    public const string CommonColourRedIdentifier = "Common/Red";

    [Stored] bool _maintainTargetsCurrentOpacity;
    [Stored] bool _overrideOpacity;
    [Stored] float _opacityOverride = 1;

    public bool ShouldOverrideOpactiy
    {
        get => _overrideOpacity;
        set
        {
            // Keeps a change that is already waiting, even if this value stays the same.
            dirty |= _overrideOpacity != value;
            _overrideOpacity = value;
        }
    }

    public float OpacityOverride
    {
        get => _opacityOverride;
        set
        {
            dirty |= _opacityOverride != value;
            _opacityOverride = value;
        }
    }

    public override void Localize()
    {
        if (!Enabled || !dirty)
            return;

        dirty = false;
        if (!string.IsNullOrEmpty(Identifier))
            Show(ColourDatabase.GetPlatformAsset(Identifier));
    }

    protected virtual void Show(Color colour)
    {
        // The target's own opacity wins over the override: at 0.3 it stays 0.3, even with an
        // override of 1.
        if (Target != null)
            Target.Color = _maintainTargetsCurrentOpacity ? colour.WithAlpha(Target.Color.A) : WithOpacity(colour);
    }

    protected Color WithOpacity(Color colour) => _overrideOpacity ? colour.WithAlpha(_opacityOverride) : colour;
}
