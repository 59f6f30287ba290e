using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What follows the last line of a dialogue: nothing, something to pay, or a decision.</summary>
public enum DialogueDataType
{
    Standard, Donate, Dilemma
}

/// <summary>What is said at the start or the end of an objective. Made once for each mission, then only read.</summary>
public class DialogueData(DialogueDataType type, IList<DialogueChunk>? chunks)
{
    /// <summary>Whose payment or decision stands at the end. For the words before a dilemma that is the dilemma itself.</summary>
    public IMissionObjective? DialogueObjective;

    public IMission? Mission { get; set; }
    public DialogueDataType Type { get; set; } = type;
    public IList<DialogueChunk>? DialogueChunks { get; } = chunks;

    /// <summary>Null when nothing is said.</summary>
    public IActionData? ButtonAction { get => DialogueChunks is { Count: > 0 } ? field : null; set; }

    /// <summary>What the player has to give, as a <see cref="ResourceCostData"/>; null when that is nothing.</summary>
    public object? DialogueParams => Type switch
    {
        DialogueDataType.Standard or DialogueDataType.Dilemma => null,
        DialogueDataType.Donate => Donation,
        _ => throw new ArgumentOutOfRangeException(nameof(Type), Type, null)
    };

    /// <summary>Null when this is no donation, empty when nobody knows what to give.</summary>
    public List<ResourceCostData>? RequiredDonations =>
        Type != DialogueDataType.Donate || DialogueObjective == null ? null : Donation is { } cost ? field ??= [cost] : [];

    ResourceCostData? Donation => DialogueObjective?.TryGetTargetCost(out var cost) == true ? cost : null;
}
