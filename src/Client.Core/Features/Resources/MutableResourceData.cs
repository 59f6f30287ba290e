/*
 * Lets an amount change in place and tells the listeners of OnUpdateEvent about it.
 * ResourcesService keeps one such object per resource and calls UpdateAmount on it. Copies made
 * here start without the source's handlers.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public class MutableResourceData : ResourceData
{
    public MutableResourceData(ResourceSpec? spec, long amount) : base(spec, amount)
    {
    }

    public MutableResourceData(ResourceData sourceResource) : base(sourceResource)
    {
    }

    /// <summary>
    /// With two different resources the left object itself comes back, so changing the result then
    /// changes the operand too.
    /// </summary>
    public static MutableResourceData operator +(MutableResourceData left, MutableResourceData right) =>
        left.CanCombine(right, "add", "Returning unmodified value.") ? new MutableResourceData(left.Spec, left.Amount + right.Amount) : left;

    public static MutableResourceData operator -(MutableResourceData left, MutableResourceData right) =>
        left.CanCombine(right, "subtract", "Returning unmodified value.") ? new MutableResourceData(left.Spec, left.Amount - right.Amount) : left;

    public static List<MutableResourceData> FromList(List<ResourceData> resources) => resources.ConvertAll(static resource => new MutableResourceData(resource));

    public void UpdateAmount(long amount)
    {
        // An equal amount raises no event.
        if (_amount == amount)
            return;
        // Set before the event, so that handlers read the new amount.
        _amount = amount;
        TriggerUpdateEvent();
    }
}
