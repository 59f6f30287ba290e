using System;

namespace Vantro.OrvexServer.Models;

/// <summary>An amount of a resource: owned, asked, given or missing.</summary>
public class ResourceData
{
    public const int MaxGrade = 6;

    readonly ResourceSpec _spec;
    protected long _amount;

    public ResourceData(ResourceSpec? spec, long amount)
    {
        _spec = spec ?? throw new ArgumentNullException("Spec is null.");
        _amount = amount;
        Grade = new ProgressData(spec.Grade, MaxGrade);
    }

    public ResourceData(ResourceData sourceResource) :
        this((sourceResource ?? throw new ArgumentNullException(nameof(sourceResource)))._spec, sourceResource._amount)
    {
    }

    /// <summary>A handler is held once.</summary>
    public HubEvent OnUpdateEvent;

    public ResourceSpec Spec => _spec;
    public long Amount => _amount;
    public long ID => _spec.Id;
    public ResourceSubtype ResourceType => _spec.Subtype;
    public ProgressData Grade { get; }
    public int Generation => _spec.Generation;
    public bool IsMaterial => ResourceType is ResourceSubtype.RefinedMaterial or ResourceSubtype.Material;
    public bool IsToken => ResourceType == ResourceSubtype.Token;

    /// <summary>Ships carry it home in their holds. All else is its owner's at once.</summary>
    public bool IsFreight => ResourceType is ResourceSubtype.Soft or ResourceSubtype.RawMaterial;
    public bool IsFactionPoint => ResourceType == ResourceSubtype.FactionPoint;
    public bool IsDailyPoint => ResourceType == ResourceSubtype.Daily;

    /// <summary>Adds amounts of one resource. With two different ones the left one comes back as it is.</summary>
    public static ResourceData operator +(ResourceData left, ResourceData right) =>
        left.CanCombine(right, "add", "Returning unmodified value.") ? new ResourceData(left._spec, left._amount + right._amount) : left;

    /// <inheritdoc cref="op_Addition"/>
    public static ResourceData operator -(ResourceData left, ResourceData right) =>
        left.CanCombine(right, "subtract", "Returning unmodified value.") ? new ResourceData(left._spec, left._amount - right._amount) : left;

    public static bool operator <(ResourceData left, ResourceData right) => left.CanCompare(right) && left._amount < right._amount;
    public static bool operator >(ResourceData left, ResourceData right) => left.CanCompare(right) && left._amount > right._amount;
    public static bool operator <=(ResourceData left, ResourceData right) => left.CanCompare(right) && left._amount <= right._amount;
    public static bool operator >=(ResourceData left, ResourceData right) => left.CanCompare(right) && left._amount >= right._amount;

    public static bool operator ==(ResourceData? left, ResourceData? right) =>
        ReferenceEquals(left, right) || left is not null && right is not null && ReferenceEquals(left._spec, right._spec) && left._amount == right._amount;

    public static bool operator !=(ResourceData? left, ResourceData? right) => !(left == right);

    /// <summary>Puts another amount in the place of one that somebody shows, who hears at once and of each change from then on.</summary>
    public static void Exchange(ref ResourceData? shown, ResourceData? next, Action onUpdate)
    {
        if (shown == next)
            return;

        if (shown is not null)
            shown.OnUpdateEvent -= onUpdate;
        shown = next;
        if (next is not null)
            next.OnUpdateEvent += onUpdate;
        onUpdate();
    }

    public void TriggerUpdateEvent() => OnUpdateEvent.Raise();

    public override bool Equals(object? obj) => obj is ResourceData other && this == other;

    /// <summary>Goes by the resource alone: the amount may change while the object is a key.</summary>
    public override int GetHashCode() => ID.GetHashCode();

    public override string ToString() =>
        $"[ResourceData: Spec={Spec}, Amount={Amount}, ID={ID}, ResourceType={ResourceType}, IsMaterial={IsMaterial}, IsToken={IsToken}, IsFactionPoint={IsFactionPoint}, Grade={Grade}]";

    /// <summary>Logs an error for two different resources.</summary>
    protected bool CanCombine(ResourceData other, string verb, string outcome)
    {
        if (ReferenceEquals(_spec, other._spec))
            return true;

        Debug.LogErrorFormat("Resource Spec Mismatch! Cannot {0} {1} and {2} resource types. {3}", verb, _spec.IdRefs?.LocaId, other._spec.IdRefs?.LocaId, outcome);
        return false;
    }

    bool CanCompare(ResourceData other) => CanCombine(other, "compare", "Returning default value.");
}
