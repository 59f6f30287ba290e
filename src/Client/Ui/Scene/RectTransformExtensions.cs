/*
 * Reads and sets the size and place of interface elements. Size changes go through SetSize, which
 * adds the difference to SizeDelta and so works for stretched elements too: to grow one from 300
 * to 350, a SizeDelta of -100 becomes -50. The corner setters go through SetCorner, which uses the
 * current size and pivot, so set those first.
 */
using System.Numerics;

namespace Vantro.Client.Core;

public static class RectTransformExtensions
{
    public static Vector2 GetSize(this RectTransform trans) => trans.Size;
    public static float GetWidth(this RectTransform trans) => trans.Size.X;
    public static float GetHeight(this RectTransform trans) => trans.Size.Y;

    /// <summary>The pivot stays where it is.</summary>
    public static void SetSize(this RectTransform trans, Vector2 newSize) => trans.SizeDelta += newSize - trans.Size;
    /// <summary>
    /// The other axis is passed on unchanged, so its difference is zero and it keeps its size.
    /// </summary>
    public static void SetWidth(this RectTransform trans, float newSize) => trans.SetSize(trans.Size with { X = newSize });
    public static void SetHeight(this RectTransform trans, float newSize) => trans.SetSize(trans.Size with { Y = newSize });

    public static void SetDefaultScale(this RectTransform trans) => trans.LocalScale = Vector3.One;

    /// <summary>
    /// With both anchors at one point the element no longer stretches with its parent.
    /// </summary>
    public static void SetPivotAndAnchors(this RectTransform trans, Vector2 v) => trans.Pivot = trans.AnchorMin = trans.AnchorMax = v;

    /// <summary>
    /// Keeps the depth, which a plain two-part position would lose.
    /// </summary>
    public static void SetPositionOfPivot(this RectTransform trans, Vector2 p) => trans.LocalPosition = new Vector3(p, trans.LocalPosition.Z);

    public static void SetLeftBottomPosition(this RectTransform trans, Vector2 p) => trans.SetCorner(p, Vector2.Zero);
    public static void SetLeftTopPosition(this RectTransform trans, Vector2 p) => trans.SetCorner(p, Vector2.UnitY);
    public static void SetRightBottomPosition(this RectTransform trans, Vector2 p) => trans.SetCorner(p, Vector2.UnitX);
    public static void SetRightTopPosition(this RectTransform trans, Vector2 p) => trans.SetCorner(p, Vector2.One);

    /// <summary>Switches all that runs on the object itself.</summary>
    public static void SetActiveMonoBehaviours(this SceneObject sceneObject, bool active) =>
        sceneObject.GetComponents<Behaviour>().ForEach(behaviour => behaviour.Enabled = active);

    /// <summary>Measures in pixels from the upper left corner of the screen, for elements of a canvas that covers it.</summary>
    public static Rect RectTransformToScreenSpace(this RectTransform trans)
    {
        // Here y grows upwards, so the top edge is Max.Y: on a screen 1080 high, a Max.Y of 1000
        // becomes 80 from the top.
        var area = trans.ScreenRect;
        return new Rect(area.Min.X, Screen.Height - area.Max.Y, area.Width, area.Height);
    }

    /// <summary>
    /// Not flipped, unlike RectTransformToScreenSpace: y still grows upwards.
    /// </summary>
    public static Vector3 GetCenter(this RectTransform trans) => new(trans.ScreenRect.Center, 0);

    /// <summary>
    /// The corner is given in shares of the size, like the pivot. For a size of 200 by 100, a pivot
    /// in the middle and the left top corner (0, 1), the pivot goes to place + (100, -50). Scale
    /// isn't counted.
    /// </summary>
    static void SetCorner(this RectTransform trans, Vector2 place, Vector2 corner) =>
        trans.SetPositionOfPivot(place + trans.Size * (trans.Pivot - corner));
}
