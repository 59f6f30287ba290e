using System;

namespace Libs.Vantro.UI.Layout;

/// <summary>Lets a panel grow and shrink at its upper edge, so that the buttons at its foot stay under the player's hand. It hangs by its middle until then.</summary>
public sealed class SteadyFoot : Behaviour
{
    /// <summary>Units that the panel may reach above the point where it hangs. Where it would need more, its foot gives way.</summary>
    [Stored] float _room = 500;

    /// <summary>From the foot to the point where the panel hangs; null while it still finds its place.</summary>
    float? _below;
    bool _isHeld;

    /// <summary>Whoever is shown something else by their own choice may find the buttons elsewhere, too.</summary>
    public bool IsHeld
    {
        get => _isHeld;
        set
        {
            if (_isHeld == value)
                return;

            (_isHeld, _below) = (value, null);
            if (!value)
                Hang(0.5f);
        }
    }

    protected override void OnUpdate()
    {
        if (!_isHeld || _below != null)
            return;

        // What has come together counts together.
        UiLayout.Settle();
        _below = UiTransform!.Size.Y * UiTransform.Pivot.Y;
    }

    protected override void OnRectChanged()
    {
        if (_below is { } below && UiTransform!.Size.Y is > 0 and var height)
            Hang(Math.Max(below, height - _room) / height);
    }

    void Hang(float share) => UiTransform!.Pivot = UiTransform.Pivot with { Y = share };
}
