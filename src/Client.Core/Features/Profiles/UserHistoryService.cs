/*
 * Answers from the latest UserHistoryModel whether the player has finished an introduction. Take
 * replaces the model each time the listener is called, from RegisterEvents until UnregisterEvents.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Knows which introductions the player has been through: the first steps, and those in an alliance.</summary>
public class UserHistoryService(ServerContext ctx) : GSService(ctx)
{
    const string CompletedFtueKey = "2";
    const string AllianceFtueKey = "7";

    UserHistoryModel? _userHistory;

    public bool HasPlayerCompletedFTUE() => GetUserHistoryValue(CompletedFtueKey);

    public bool HasPlayerFinishedAllianceFTUE() => GetUserHistoryValue(AllianceFtueKey);

    /// <summary>
    /// No model, an empty history and an unknown key all give false, so false may also mean that
    /// nothing is known yet; IsUserHistoryValid tells whether there is a history at all.
    /// </summary>
    public bool GetUserHistoryValue(string key) => IsUserHistoryValid() && _userHistory?.UserHistory.GetValueOrDefault(key) == true;

    public bool IsUserHistoryValid() => _userHistory?.UserHistory is { Count: > 0 };

    protected override void RegisterEvents(ServerContext ctx) => ctx.Api.Models.RegisterModelListener<UserHistoryModel>(Take);

    protected override void UnregisterEvents(ServerContext ctx) => ctx.Api.Models.UnregisterModelListener<UserHistoryModel>(Take);

    void Take(GSModel model) => _userHistory = (UserHistoryModel)model;
}
