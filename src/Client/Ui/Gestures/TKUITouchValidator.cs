using System.Numerics;
using Vantro.Client.UI;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;

/// <summary>Keeps gestures from beginning on the user interface.</summary>
public static class TKUITouchValidator
{
    public static bool uiNotValid(Touch touch) => uiNotValid(touch.Position);

    /// <summary>False on any element.</summary>
    public static bool uiNotValid(Vector2 touchPosition) => !Hits(touchPosition, static _ => true);

    public static bool rayCastBlockersNotValid(Touch touch) => rayCastBlockersNotValid(touch.Position);

    /// <summary>False only on elements that want the pointer for themselves.</summary>
    public static bool rayCastBlockersNotValid(Vector2 touchPosition) =>
        !Hits(touchPosition, static graphic => graphic.RaycastTarget && CanvasGroup.AllowsRaycasts(graphic.Transform));

    static bool Hits(Vector2 touchPosition, System.Predicate<Graphic> counts) =>
        EventSystem.Current != null &&
        EventSystem.Current.CachedRaycast(touchPosition).Exists(hit => hit.Object.GetComponent<Graphic>() is { } graphic && counts(graphic));
}
