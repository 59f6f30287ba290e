#nullable disable
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.AwayTeams;

/// <summary>Officers whom the player sends out without a ship.</summary>
[NotBuilt]
public class AwayTeamsManager
{
    public static AwayTeamsManager Instance { get; } = new();

    public List<AwayAssignmentInstance> GetAllAssignments() => [];

    /// <summary>One to collect, or else the one that comes back next.</summary>
    public AwayAssignmentInstance GetNextAssignmentRequiringAction() => null;

    public AwayAssignmentInstance GetAssignmentWithOfficer(Officer officer) => null;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour> callback) => false;
}
