using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Runtime.Serialization;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Knows which games within the game there are and how far the player is in them, and tells the server of each stage that is won.</summary>
public sealed class MinigamesService : BasePlatformService
{
    const string ListPath = GamePlatformEndpoints.GET_MINIGAMES;
    const string CompletedPath = GamePlatformEndpoints.TRACK_MINIGAME_LIFECYCLE;

    readonly MinigamesDataContainer _dataContainer;

    bool _isListUnderway;

    /// <summary>Something has changed while the list was on its way.</summary>
    bool _isListOutdated;

    public MinigamesService(ServerContext ctx, string product) : base(ctx, product) => _dataContainer = new(Services.GetRequiredService<TournamentService>());

    string Home => _accountService.GetHomeServerInstanceId().ToString(CultureInfo.InvariantCulture);

    /// <summary>How the stages are played. A new session has to be told again.</summary>
    public void SetStageSettings(IReadOnlyList<StageSettings> stageSettings) => _dataContainer.SetStageSettings(stageSettings);

    /// <summary>Lists the games by their priority, the highest last; of their stages the highest comes first.</summary>
    public List<EventModel> GetAllMinigames() => _dataContainer.GetAllMinigames();

    public bool TryGetMinigame(long id, [NotNullWhen(true)] out EventModel? eventModel) => _dataContainer.TryGetMinigame(id, out eventModel);

    public bool TryGetMinigameStage(long id, [NotNullWhen(true)] out EventModel? eventModel) => _dataContainer.TryGetMinigameStage(id, out eventModel);

    /// <summary>What comes of it, <see cref="MinigameEvents"/> tell.</summary>
    public void RequestMinigames()
    {
        if (_isListUnderway)
        {
            _isListOutdated = true;
            return;
        }

        _isListUnderway = true;
        var request = CreateRequest<GetRequest>(Fill(ListPath, Home, _accountService.GetInstanceAccountId()), ListPath, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.Unspecified);
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            var asksAgain = succeeded && _isListOutdated;
            (_isListUnderway, _isListOutdated) = (false, false);
            if (!succeeded)
                Debug.LogErrorFormat("Unable to retrieve minigames: {0}", Errors.FetchError(request.Uid)?.Message);
            else if (asksAgain)
                RequestMinigames();
        }, null, CallbackErrorHandling.LeaveAllToCaller);
    }

    /// <param name="score">In stars.</param>
    /// <param name="callbackContainer">Gets the stage, as it stands then.</param>
    public void RequestCompleteMinigameStage(string stageId, int score, CallbackContainer<EventModel?>? callbackContainer)
    {
        var path = Fill(CompletedPath, Home, _accountService.GetInstanceAccountId(), stageId);
        var request = CreateRequest<PostRequest>(path, CompletedPath, RequestDispatcher.DataType.JSON, RequestDispatcher.DataType.ProtoBuff);
        // Whoever has won waits for it, and it can be said again later.
        (request.MaxRetries, request.TakesRefusals) = (1, true);
        request.Body = JsonParse.ToJson(new MinigameStageCompleteRequest { Score = score, RefId = stageId }, false);
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            if (!succeeded)
            {
                var error = Errors.FetchError(request.Uid);
                Debug.LogErrorFormat("Unable to complete stage: {0}", error?.Message);
                callbackContainer?.OnError?.Invoke(error);
                return;
            }

            TryGetMinigameStage(TwoLaneHash.Of(stageId), out var stage);
            callbackContainer?.OnSuccess?.Invoke(stage);
        }, null, CallbackErrorHandling.LeaveAllToCaller);
    }

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.CONTENTS_URL_KEY;

    protected override void RegisterEvents(ServerContext ctx) =>
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.MinigamesList);

    protected override void Tick()
    {
        base.Tick();
        _dataContainer.FireEvents();
    }

    public override void Stop() => _dataContainer.Clear();

    [DataContract]
    sealed class MinigameStageCompleteRequest
    {
        [DataMember(Name = "type", Order = 0)] public string Type => "minigame_stage";
        [DataMember(Name = "event", Order = 1)] public string Event => "completed";
        [DataMember(Name = "score", Order = 2)] public int Score { get; init; }
        [DataMember(Name = "ref_id", Order = 3)] public string RefId { get; init; } = "";
    }
}
