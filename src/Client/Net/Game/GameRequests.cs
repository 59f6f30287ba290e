/*
 * Aims requests at the game server through extension methods on the dispatcher, with the ProtoBuff
 * data type; the overload with a body builds on the plain post.
 */
using Vantro.Networking.Core;

namespace Vantro.OrvexServer;

/// <summary>Makes the requests that services send to the game server.</summary>
public static class GameRequests
{
    /// <summary>
    /// A get is fixed to SyncLevel.None, whereas a post takes the level from its caller.
    /// </summary>
    public static GetRequest GetFromGame(this RequestDispatcher dispatcher, string path) => dispatcher.GetDefaultGetRequest(
        GameServerEndpoints.GAME_SERVER_URL_KEY, path, null, SyncLevel.None, RequestDispatcher.DataType.ProtoBuff);

    public static PostRequest PostToGame(this RequestDispatcher dispatcher, string path, SyncLevel syncLevel) => dispatcher.GetDefaultPostRequest(
        GameServerEndpoints.GAME_SERVER_URL_KEY, path, null, syncLevel, RequestDispatcher.DataType.ProtoBuff);

    /// <param name="body">A record, which travels as JSON.</param>
    public static PostRequest PostToGame<T>(this RequestDispatcher dispatcher, string path, SyncLevel syncLevel, T body)
    {
        PostRequest request = dispatcher.PostToGame(path, syncLevel);
        // Replaces just the body; the data type given when the request was made is not touched
        // here.
        request.Body = JsonParse.ToJson(body, false);
        return request;
    }
}
