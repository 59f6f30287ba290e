using System;

namespace Vantro.Client.UI;

/// <summary>Gives its object the size of the content, up to a limit.</summary>
public class ContentSizeFitterLimited : SizeFitter
{
    [Stored] bool _limitHorizontal;
    [Stored] bool _limitVertical;
    [Stored] float _maxSizeHorizontal;
    [Stored] float _maxSizeVertical;
    [Stored] RectTransform _rectTransform;

    /// <summary>The height is limited by those of two other elements together, times the padding, or by the threshold if that is more.</summary>
    [Stored] bool _useCalculatedVerticalLimit;
    [Stored(Optional = true)] RectTransform? _childObjectOne;
    [Stored(Optional = true)] RectTransform? _childObjectTwo;
    [Stored] float _padding = 1;
    [Stored] float _threshold;

    public override void SetWidths()
    {
        base.SetWidths();
        if (_limitHorizontal)
            _rectTransform.SetSize(_rectTransform.Size with { X = Math.Min(_rectTransform.Size.X, _maxSizeHorizontal) });
    }

    public override void SetHeights()
    {
        base.SetHeights();
        if (_useCalculatedVerticalLimit)
        {
            if (_childObjectOne == null || _childObjectTwo == null)
                return;

            var height = _childObjectOne.Size.Y + _childObjectTwo.Size.Y;
            _maxSizeVertical = height > _threshold ? height * _padding : _threshold;
        }

        if (_useCalculatedVerticalLimit || _limitVertical)
            _rectTransform.SetSize(_rectTransform.Size with { Y = Math.Min(_rectTransform.Size.Y, _maxSizeVertical) });
    }
}
