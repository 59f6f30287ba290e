namespace Vantro.Engine.Ui;

/// <summary>Fades, freezes or lets pointers through all that lies below it.</summary>
public sealed class CanvasGroup : Behaviour, IFades
{
    [Stored] private float alpha = 1;
    [Stored] private bool interactable = true;
    [Stored] private bool blocksRaycasts = true;
    [Stored] private bool ignoreParentGroups;
    private bool isWithheld;

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha != value)
            {
                alpha = value;
                CanvasTree.MarkChanged();
            }
        }
    }

    /// <summary>Neither seen nor touched for now, whatever its alpha.</summary>
    public bool IsWithheld
    {
        get => isWithheld;
        set
        {
            if (isWithheld != value)
            {
                isWithheld = value;
                CanvasTree.MarkChanged();
                Transform.TellAll(Hooks.CanvasChanged);
            }
        }
    }

    /// <summary>Whether controls answer.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable != value)
            {
                interactable = value;
                Transform.TellAll(Hooks.CanvasChanged);
            }
        }
    }

    /// <summary>Whether pointers find the elements.</summary>
    public bool BlocksRaycasts { get => blocksRaycasts; set => blocksRaycasts = value; }

    public bool IgnoreParentGroups
    {
        get => ignoreParentGroups;
        set
        {
            ignoreParentGroups = value;
            CanvasTree.MarkReordered();
        }
    }

    float IFades.Opacity { get => Alpha; set => Alpha = value; }

    bool IFades.Touchable { get => BlocksRaycasts; set => BlocksRaycasts = value; }

    /// <inheritdoc/>
    public bool Leaves { get; set; }

    /// <summary>The nearest running group at or above a place, or null.</summary>
    public static CanvasGroup? Above(Transform? at)
    {
        for (; at is not null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<CanvasGroup>() is { Enabled: true, IsDestroyed: false } group)
            {
                return group;
            }
        }

        return null;
    }

    /// <summary>The next group above that has a say in this one.</summary>
    public CanvasGroup? Outer => ignoreParentGroups ? null : Above(Transform.Parent);

    /// <summary>Whether controls at a place may answer, after all groups above it.</summary>
    public static bool AllowsInteraction(Transform at)
    {
        for (var group = Above(at); group is not null; group = group.Outer)
        {
            if (!group.interactable || group.isWithheld)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>What <see cref="Outer"/> was when the drawing order was made.</summary>
    internal CanvasGroup? DrawnIn { get; set; }

    internal float TotalAlpha => isWithheld ? 0 : DrawnIn is null ? alpha : alpha * DrawnIn.TotalAlpha;

    /// <summary>Whether pointers find its elements. Invisible ones let them through.</summary>
    internal bool CatchesRays => blocksRaycasts && !isWithheld && alpha > 0 && DrawnIn?.CatchesRays != false;

    /// <summary>Whether this or a group around it leaves.</summary>
    internal bool IsLeaving => Leaves || DrawnIn?.IsLeaving == true;

    protected override void OnEnabled() => Tell();

    protected override void OnDisabled() => Tell();

    private void Tell()
    {
        CanvasTree.MarkReordered();
        Transform.TellAll(Hooks.CanvasChanged);
    }
}
