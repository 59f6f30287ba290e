using System.Collections.Generic;

namespace Vantro.Engine.Ui;

/// <summary>Finds things under a pointer that aren't graphics. Graphics are found without one.</summary>
public abstract class Raycaster : Behaviour
{
    private static readonly List<Raycaster> Running = [];

    public static IReadOnlyList<Raycaster> All => Running;

    /// <summary>Appends what lies under the pointer, in any order.</summary>
    public abstract void Raycast(PointerEvent e, List<UiHit> hits);

    protected override void OnEnabled() => Running.Add(this);

    protected override void OnDisabled() => Running.Remove(this);
}
