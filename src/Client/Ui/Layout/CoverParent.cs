using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Makes a picture as large as it takes to leave nothing of its parent free, whatever shape that has. What is too much lies outside.</summary>
public class CoverParent : Behaviour
{
    /// <summary>The picture's width and height; only their ratio counts.</summary>
    [Stored] Vector2 _shape = new(16, 9);

    protected override void OnUpdate()
    {
        if (Transform.Parent is not RectTransform parent)
            return;

        var room = parent.Rect.Size / _shape;
        var size = _shape * Math.Max(room.X, room.Y);
        if (UiTransform!.Rect.Size != size)
            UiTransform.SizeDelta = size;
    }
}
