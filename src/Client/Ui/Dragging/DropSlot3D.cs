using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>The slot over a ship. That of a ship that can't move takes nothing.</summary>
public class DropSlot3D : Behaviour
{
    public bool SlotActive;

    /// <summary>The first half of a swap was told.</summary>
    public bool DropAccepted;

    DropSlot TheDropSlot => Beside(ref field);
    [AllowNull] IDragDropController _controller;

    public Image DropSlotImage => Beside(ref field);
    public DropSlot Slot => TheDropSlot;

    public IDragDropController Controller
    {
        get => _controller;
        set => TheDropSlot.Controller = _controller = value;
    }

    protected override void OnCreated()
    {
        TheDropSlot.VerifyItemAllowed += IsSlotActive;
    }

    protected override void OnDestroyed() => TheDropSlot.VerifyItemAllowed -= IsSlotActive;

    public bool IsSlotActive(DropSlot slot, DragableItem item) => SlotActive;
}
