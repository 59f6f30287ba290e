#nullable disable
using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>The bubble of a tooltip. It opens from the point that it is about towards the middle of the screen.</summary>
public class TooltipWidget : Widget<ITooltipContext>
{
    readonly record struct Placement(Vector2 AnchorPoint, Vector2 Pivot, float Angle, bool IsCorner);

    static readonly Placement InTheMiddle = new(new Vector2(0.5f), new Vector2(0.5f), 0, false);
    static readonly Dictionary<TooltipAnchor, Placement> Placements = new()
    {
        [TooltipAnchor.TopLeft] = new(new(0, 1), new(1, 0), 135, true),
        [TooltipAnchor.TopCenter] = new(new(0.5f, 1), new(0.5f, 0), 90, false),
        [TooltipAnchor.TopRight] = new(new(1, 1), new(0, 0), 45, true),
        [TooltipAnchor.MidLeft] = new(new(0, 0.5f), new(1, 0.5f), 180, false),
        [TooltipAnchor.MidRight] = new(new(1, 0.5f), new(0, 0.5f), 0, false),
        [TooltipAnchor.BottomLeft] = new(new(0, 0), new(1, 1), -135, true),
        [TooltipAnchor.BottomCenter] = new(new(0.5f, 0), new(0.5f, 1), -90, false),
        [TooltipAnchor.BottomRight] = new(new(1, 0), new(0, 1), -45, true),
    };

    [Stored(Optional = true)] TextLocalizer _headerText;
    [Stored(Optional = true)] TextLocalizer _descriptionText;

    // Shares of the screen that decide to which side the bubble opens.
    [Stored] float _leftSection = 0.5f;
    [Stored] float _rightSection = 0.5f;
    [Stored] float _topSection = 0.33f;
    [Stored] float _bottomSection = 0.66f;

    [Stored] float _armLength = 50;

    /// <summary>Of the arm, under the body.</summary>
    [Stored] float _armPadding = 11;
    [Stored] float _cornerRadius = 12;
    [Stored] RectTransform _pointer;
    [Stored(Optional = true)] RectTransform _connector;
    [Stored] RectTransform _childContainer;
    [Stored(Optional = true)] SizeFitter _containerSizeFitter;
    [Stored(Optional = true)] ScrollView _scrollview;

    TooltipAnchor _currentAnchor = TooltipAnchor.Undefined;

    public TooltipAnchor EvaluateAnchor(float x, float y)
    {
        var (column, row) = (x / Screen.Width, y / Screen.Height);
        var (top, middle, bottom) = column <= _leftSection ? (TooltipAnchor.TopRight, TooltipAnchor.MidRight, TooltipAnchor.BottomRight)
            : column <= _rightSection ? (TooltipAnchor.TopCenter, TooltipAnchor.MidLeft, TooltipAnchor.BottomCenter)
            : (TooltipAnchor.TopLeft, TooltipAnchor.MidLeft, TooltipAnchor.BottomLeft);
        return row < _topSection ? top : row > _bottomSection ? bottom : middle;
    }

    public void SetAnchor(TooltipAnchor anchor)
    {
        var placement = Placements.GetValueOrDefault(anchor, InTheMiddle);
        var (sin, cos) = MathF.SinCos(placement.Angle * MathF.PI / 180);
        var reach = _armLength - _armPadding - (placement.IsCorner ? _cornerRadius : 0);
        _childContainer.AnchorMin = _childContainer.AnchorMax = placement.AnchorPoint;
        _childContainer.Pivot = placement.Pivot;
        _childContainer.AnchoredPosition = new Vector2(cos, sin) * reach;

        var size = m_context?.Size ?? Vector2.Zero;
        if (size.X != 0)
            _childContainer.SetWidth(size.X);
        if (size.Y != 0)
        {
            if (_containerSizeFitter != null)
                _containerSizeFitter.Enabled = false;
            _childContainer.SetHeight(size.Y);
        }

        _pointer.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, placement.Angle * MathF.PI / 180);
        if (_connector != null)
            _connector.SetWidth(_armLength);
        _currentAnchor = anchor;
    }

    protected override void OnDidBindContext()
    {
        if (_headerText != null && m_context.Header != null)
            _headerText.SetContext(m_context.Header);
        if (_descriptionText == null)
            return;

        if (m_context.ShouldOverrideDescriptionLocale && !string.IsNullOrEmpty(m_context.DescriptionOverrideText))
            _descriptionText.OverrideLocalizedText(m_context.DescriptionOverrideText);
        else if (m_context.Description != null)
            _descriptionText.SetContext(m_context.Description);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_descriptionText == null)
            return;

        _descriptionText.ClearIdentifierParams();
        _descriptionText.ClearTextParameters();
        _descriptionText.ClearTextOverride();
    }

    protected override void SetWidgetData()
    {
        var anchor = m_context.Anchor != TooltipAnchor.Undefined ? m_context.Anchor : EvaluateAnchor(m_context.Position.X, m_context.Position.Y);
        if (anchor != _currentAnchor)
            SetAnchor(anchor);
        if (CachedRect.Parent is RectTransform parent)
            CachedRect.AnchoredPosition = parent.FromScreen(m_context.Position) - parent.Rect.Center;

        ShowWhenFilled(_headerText, m_context.Header);
        if (_descriptionText != null)
            _descriptionText.SceneObject.SetActive(m_context.Description != null);
        if (_containerSizeFitter != null)
            _containerSizeFitter.ForceRelayout();
        else
            UiLayout.RebuildNow(_childContainer);
        if (_scrollview != null)
            _scrollview.Vertical = _scrollview.Content.GetHeight() > _scrollview.Viewport.GetHeight();

        static void ShowWhenFilled(TextLocalizer label, LocaleTextContext text)
        {
            if (label != null)
                label.SceneObject.SetActive(!LocaleTextContext.IsNullOrEmpty(text));
        }
    }
}
