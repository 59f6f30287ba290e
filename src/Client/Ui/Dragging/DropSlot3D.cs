using System.Diagnostics.CodeAnalysis;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>The slot over a ship. That of a ship that can't move takes nothing.</summary>
public class DropSlot3D : Behaviour
{
    public bool SlotActive;

    /// <summary>The first half of a swap was told.</summary>
    public bool DropAccepted;

    DropSlot _theDropSlot = null!;
    [AllowNull] IDragDropController _controller;

    public Image DropSlotImage { get; private set; } = null!;
    public DropSlot Slot => _theDropSlot;

    public IDragDropController Controller
    {
        get => _controller;
        set => _theDropSlot.Controller = _controller = value;
    }

    protected override void OnCreated()
    {
        _theDropSlot = GetComponent<DropSlot>()!;
        DropSlotImage = GetComponent<Image>()!;
        _theDropSlot.VerifyItemAllowed += IsSlotActive;
    }

    protected override void OnDestroyed() => _theDropSlot.VerifyItemAllowed -= IsSlotActive;

    public bool IsSlotActive(DropSlot slot, DragableItem item) => SlotActive;
}
