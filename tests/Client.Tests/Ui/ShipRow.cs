using System;
using Vantro.Client.UI;

namespace Vantro.Client.Tests.Ui;

sealed record Ship(int Number, int Power, int Class);

/// <summary>Needs some frames to hide.</summary>
sealed class ShipRow : Widget<Ship>, IRevealerVisibilityController, IVisibilityHandler
{
    public const int HideFrames = 3;

    int framesLeft;

    public bool IsShown { get; private set; } = true;

    /// <summary>What was drawn last.</summary>
    public Ship? Drawn { get; private set; }

    public event Action<IVisibilityHandler, object?> AboutToShowEvent { add { } remove { } }
    public event Action<IVisibilityHandler, object?> DidShowEvent { add { } remove { } }
    public event Action<IVisibilityHandler, object?> AboutToHideEvent { add { } remove { } }
    public event Action<IVisibilityHandler, object?>? DidHideEvent;

    public int EntryPoint => 0;
    public int ExitPoint => 0;
    public VisibilityState VisibilityState => framesLeft > 0 ? VisibilityState.Hide : VisibilityState.Visible;

    protected override void SetWidgetData() => Drawn = Context;

    protected override void OnUpdate()
    {
        if (framesLeft > 0 && --framesLeft == 0)
            DidHideEvent?.Invoke(this, Context);
    }

    public void Show() => (framesLeft, IsShown) = (0, true);
    public void Show(bool instant) => Show();
    public void Show(int entryPoint) => Show();
    public void Show(int entryPoint, bool instant) => Show();
    public void Hide() => (framesLeft, IsShown) = (HideFrames, false);
    public void Hide(bool instant) => Hide();
    public void Hide(int exitPoint) => Hide();
    public void Hide(int exitPoint, bool instant) => Hide();
}
