/*
 * Supplies default bodies for members of IMissionObjective, so that an implementing type has to
 * write only those left out here. Each default is the answer for "nothing there": null, 0, false,
 * a dummy type, or a TryGet that fails. As explicit implementations they are reached through a
 * reference of type IMissionObjective, and a type can still replace one by implementing that
 * member itself.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Google.Protobuf.Collections;

namespace Vantro.OrvexPlatform.Models;

/// <summary>A row among the steps of missions of which nothing is known but how far it is.</summary>
interface IPlainObjective : IMissionObjective
{
    ObjectiveType IMissionObjective.Type => ObjectiveType.DummyObjective;
    MissionObjective.Types.MissionAttributes? IMissionObjective.Attributes => null;
    DialogueData? IMissionObjective.ObjectiveStart => null;
    DialogueData? IMissionObjective.ObjectiveEnd => null;
    DilemmaData? IMissionObjective.DilemmaObj => null;
    bool IMissionObjective.IsDilemmaChoice => false;
    bool IMissionObjective.IsDilemmaOutcome => false;
    RepeatedField<long>? IMissionObjective.CompletionOptions => null;
    FactionsData? IMissionObjective.Faction => null;
    ActionSpec? IMissionObjective.TargetAction => null;
    long IMissionObjective.CurrentCounterValue => 0;
    bool IMissionObjective.HasPersistentNotification => false;
    int IMissionObjective.RecommendedLevel => 0;
    int IMissionObjective.MarauderLevel => 0;
    ITutorialData? IMissionObjective.TutorialData => null;

    /// <summary>
    /// Callers must go by the returned false, here and in the methods below: the out value is only
    /// there because C# demands one. Vector3.Zero, for instance, could just as well be a real
    /// position.
    /// </summary>
    bool IMissionObjective.TryGetActionTargetId(out long id)
    {
        id = -1;
        return false;
    }

    bool IMissionObjective.TryGetTargetCost([NotNullWhen(true)] out ResourceCostData? cost)
    {
        cost = null;
        return false;
    }

    bool IMissionObjective.TryGetActionTarget([NotNullWhen(true)] out IActionData? actionTarget)
    {
        actionTarget = null;
        return false;
    }

    bool IMissionObjective.TryGetTargetPosition(NodeDepth depth, out Vector3 position)
    {
        position = Vector3.Zero;
        return false;
    }

    bool IMissionObjective.TryGetTargetAddress(out NodeAddress address)
    {
        address = NodeAddress.InvalidAddress;
        return false;
    }
}
