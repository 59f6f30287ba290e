using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Google.Protobuf.Collections;

namespace Vantro.OrvexServer.Models;

/// <summary>One step of a mission. What is asked for with "TryGet" counts only when the answer is true.</summary>
public interface IMissionObjective : IMissionElement
{
    ObjectiveType Type { get; }

    /// <summary>What exactly is to be done, and where; null when the type says it all.</summary>
    MissionObjective.Types.MissionAttributes? Attributes { get; }

    /// <summary>Said when it starts and when it is done.</summary>
    DialogueData? ObjectiveStart { get; }

    /// <inheritdoc cref="ObjectiveStart"/>
    DialogueData? ObjectiveEnd { get; }

    /// <summary>What the player has to decide.</summary>
    DilemmaData? DilemmaObj { get; }
    bool IsDilemmaChoice { get; }

    /// <summary>Whether the objective follows from one answer of a dilemma.</summary>
    bool IsDilemmaOutcome { get; }
    bool IsClaimable { get; }
    bool AutoComplete { get; set; }

    /// <summary>The objectives that may follow: more than one after a dilemma, none at the end.</summary>
    RepeatedField<long>? CompletionOptions { get; }
    FactionsData? Faction { get; }

    /// <summary>Where "go" leads.</summary>
    ActionSpec? TargetAction { get; }
    long CurrentCounterValue { get; }

    /// <summary>Whether the note stays on the screen until the objective is done.</summary>
    bool HasPersistentNotification { get; }
    int RecommendedLevel { get; }

    /// <summary>The level of the hostiles to hunt.</summary>
    int MarauderLevel { get; }

    /// <summary>Null unless the player is led by the hand.</summary>
    ITutorialData? TutorialData { get; }

    /// <summary>The officer, module or alliance that it is about.</summary>
    bool TryGetActionTargetId(out long id);

    /// <summary>What the player has to give.</summary>
    bool TryGetTargetCost([NotNullWhen(true)] out ResourceCostData? cost);
    bool TryGetActionTarget([NotNullWhen(true)] out IActionData? actionTarget);

    /// <param name="depth">The map that the caller looks at.</param>
    bool TryGetTargetPosition(NodeDepth depth, out Vector3 position);
    bool TryGetTargetAddress(out NodeAddress address);
    void UpdateIsLastTier(bool isLastTier);
}
