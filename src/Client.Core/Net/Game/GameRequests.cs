namespace Vantro.OrvexServer;

/// <summary>Makes the requests that services send to the game server.</summary>
public static class GameRequests
{
    /// <summary>A server that has done what was asked keeps its answer for the request's id. So whoever got none may ask again, and pays once.</summary>
    public const int RetriesOfOrders = 3;

    public static GetRequest GetFromGame(this RequestDispatcher dispatcher, string path) => dispatcher.GetDefaultGetRequest(
        GameServerEndpoints.GAME_SERVER_URL_KEY, path, null, SyncLevel.None, RequestDispatcher.DataType.ProtoBuff);

    public static PostRequest PostToGame(this RequestDispatcher dispatcher, string path, SyncLevel syncLevel)
    {
        PostRequest request = dispatcher.GetDefaultPostRequest(GameServerEndpoints.GAME_SERVER_URL_KEY, path, null, syncLevel, RequestDispatcher.DataType.ProtoBuff);
        if (syncLevel > SyncLevel.None)
            request.MaxRetries = RetriesOfOrders;
        return request;
    }

    /// <param name="body">A record, which travels as JSON.</param>
    public static PostRequest PostToGame<T>(this RequestDispatcher dispatcher, string path, SyncLevel syncLevel, T body)
    {
        PostRequest request = dispatcher.PostToGame(path, syncLevel);
        request.Body = JsonParse.ToJson(body, false);
        return request;
    }
}
