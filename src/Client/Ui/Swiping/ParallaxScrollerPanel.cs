/*
 * Feeds a background material two numbers: how many widths of content lie out of sight, and how
 * far the list is scrolled. The first is worked out at creation and again when either scroller
 * reports new content, the second is passed on at each change of the scroll view. Both are kept in
 * the material, so SetMaterial has to write them anew.
 */
using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Moves a background, drawn by a material, more slowly than the list before it.</summary>
public class ParallaxScrollerPanel : Behaviour
{
    static readonly int PositionId = NameHash.Of("_Position");
    static readonly int ViewportsAmountId = NameHash.Of("_ViewportsAmount");

    [Stored] ScrollView _scrollRect;
    [Stored(Optional = true)] SmartScrollerGrid? _smartScrollerGrid;
    [Stored(Optional = true)] SmartScroller? _smartScroller;
    [Stored] Material _parallaxMaterial;

    protected override void OnCreated() => RecalculateDimension();

    protected override void OnEnabled()
    {
        if (_smartScrollerGrid != null)
            Hear(ref _smartScrollerGrid.OnContentUpdated, RecalculateDimension);
        if (_smartScroller != null)
            Hear(ref _smartScroller.OnContentUpdated, RecalculateDimension);
        Hear(_scrollRect.Changed, UpdatePosition);
    }

    public void SetMaterial(Material material)
    {
        _parallaxMaterial = material;
        RecalculateDimension();
        UpdatePosition(_scrollRect.NormalizedPosition);
    }

    public void RecalculateDimension()
    {
        // Without content there is no width to measure, and the material keeps the number it has.
        if (_scrollRect.Content == null)
            return;

        // Content 3000 wide in a viewport of 1000 hides 2000, which is 2 for a panel 1000 wide.
        // Content narrower than the viewport gives a negative number, raised to 0.
        var hidden = _scrollRect.Content.Size.X - _scrollRect.Viewport.Size.X;
        _parallaxMaterial.Values.SetFloat(ViewportsAmountId, Math.Max(0, hidden / UiTransform!.Size.X));
    }

    public void UpdatePosition(Vector2 position) => _parallaxMaterial.Values.SetFloat(PositionId, position.X);
}
