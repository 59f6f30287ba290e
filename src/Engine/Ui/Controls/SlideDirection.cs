using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Where a slider or scroll bar grows to.</summary>
public enum SlideDirection
{
    Right,
    Left,
    Up,
    Down,
}

internal static class SlideDirections
{
    extension(SlideDirection direction)
    {
        public bool IsHorizontal => direction is SlideDirection.Right or SlideDirection.Left;

        public bool IsReversed => direction is SlideDirection.Left or SlideDirection.Down;

        /// <summary>How far along the track a point of the screen lies, from 0 to 1.</summary>
        public float ShareOf(RectTransform track, Vector2 screenPoint)
        {
            var area = track.Rect;
            var share = (track.FromScreen(screenPoint) - area.Min) / Vector2.Max(area.Size, Vector2.One);
            var along = direction.IsHorizontal ? share.X : share.Y;
            return direction.IsReversed ? 1 - along : along;
        }
    }
}
