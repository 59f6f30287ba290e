/*
 * Changes and reads player groups on the server, and mirrors the muted group in a local list that
 * the rest of the class uses to filter messages and previews. Muting and unmuting update that
 * list, note the event in the container, and then fetch the group again so that the server's list
 * replaces the local one.
 */
using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Services;

// Lists of players that the server keeps for the player. One holds those who are muted.
public partial class ChatService
{
    public const string MutedGroupId = "muted";

    readonly List<string> _mutedPlayerIDs = [];

    public void MutePlayer(string userID, CallbackContainer<string> callback) => AddPlayerToGroup(userID, MutedGroupId, callback);

    public void UnmutePlayer(string userID, CallbackContainer<string> callback) => RemovePlayerToGroup(userID, MutedGroupId, callback);

    /// <summary>The list itself, which goes on changing.</summary>
    public List<string> GetMutedPlayersGroup() => _mutedPlayerIDs;

    public void AddPlayerToGroup(string userID, string groupID, CallbackContainer<string> callback) =>
        Dispatch(CreateRequest<PostRequest>(GamePlatformEndpoints.CHAT_PRIVATE_GROUP_MEMBER, groupID, userID), callback, () =>
        {
            if (groupID == MutedGroupId)
            {
                // Keeps each id single, since the Remove on unmuting takes out just one entry.
                if (!_mutedPlayerIDs.Contains(userID))
                    _mutedPlayerIDs.Add(userID);
                RemoveMutedPlayerFromChats(userID);
                // Noted whether or not unread lines were removed, unlike in UpdateMutedPlayerList.
                _eventContainer.AddMutedPlayer(userID);
                UpdateMutedPlayerList();
            }
            return userID;
        }, errorHandling: CallbackErrorHandling.LeaveToCaller);

    public void RemovePlayerToGroup(string userID, string groupID, CallbackContainer<string> callback) =>
        Dispatch(CreateRequest<GetRequest>(GamePlatformEndpoints.CHAT_DELETE_PRIVATE_GROUP_MEMBER, groupID, userID), callback, () =>
        {
            if (groupID == MutedGroupId)
            {
                _mutedPlayerIDs.Remove(userID);
                // Finished previews leave out muted senders, so they are dropped to let this
                // player's lines show again.
                _previews.Clear();
                _eventContainer.AddUnmutePlayer(userID);
                // AddUnmutePlayer sets no bit itself; without this the container would discard the
                // name untold.
                _eventContainer.TriggerEvent(ChatEventType.Unblock);
                UpdateMutedPlayerList();
            }
            return userID;
        }, errorHandling: CallbackErrorHandling.LeaveToCaller);

    /// <summary>
    /// A missing model, group or member list gives an empty array, so the callback needn't expect
    /// null.
    /// </summary>
    public void GetGroupMembers(string groupID, CallbackContainer<string[]> callback) =>
        Query(CreateRequest<GetRequest>(GamePlatformEndpoints.CHAT_PRIVATE_GROUP, groupID), callback,
            () => Models.TakeVolatileModel<ChatGroupAssignments>()?.ChatGroupItems?.Members ?? [], "chatGroupParser", CallbackErrorHandling.LeaveToCaller);

    /// <summary>
    /// Players are announced only if unread lines of theirs were removed: of members A and B, with
    /// unread lines from A alone, just A is added.
    /// </summary>
    void UpdateMutedPlayerList() => GetGroupMembers(MutedGroupId, new CallbackContainer<string[]>(members =>
    {
        // Refilled in place, because GetMutedPlayersGroup hands out this very list.
        _mutedPlayerIDs.Clear();
        _mutedPlayerIDs.AddRange(members);
        // Lines of a muted player may have been counted before the list was there.
        _mutedPlayerIDs.FindAll(RemoveMutedPlayerFromChats).ForEach(_eventContainer.AddMutedPlayer);
    }, null));
}
