using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Fetches what a player has done so far. Each player has one record, which later answers bring up to date.</summary>
public class PlayerStatsService(ServerContext ctx, string productCode) : BasePlatformService(ctx, productCode), IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>, ICompositedData<string>
{
    readonly Dictionary<string, PlayerStats> _records = [];
    PlayerStats? _answer;

    public IList<string> LocalizationCategories { get; } = ["event"];
    public List<List<string>> ContentIdentifiers { get; private set; } = [[]];

    /// <summary>The record is there at once, with what was known last.</summary>
    public IUserStats GetPlayerStats(string userId)
    {
        if (!_records.TryGetValue(userId, out var record))
            _records.Add(userId, record = new PlayerStats { AccountId = userId });
        Fetch(record);
        return record;
    }

    /// <summary>The server may count what the game has no name for yet.</summary>
    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData)
    {
        ContentIdentifiers = [[.. PlayerStats.Parser.ParseFrom(entityGroup.Group).Groups.SelectMany(static group => group.Entries).Select(static entry => entry.StatId)]];
        return true;
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData) => _answer = PlayerStats.Parser.ParseFrom(entityGroup.Group);

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.CONTENTS_URL_KEY;

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, EntityGroup.Types.Type.PlayerStats);
    }

    void Fetch(PlayerStats record)
    {
        const string path = GamePlatformEndpoints.GET_PLAYER_STATS;
        // Also on a visit to a rival the player belongs to the home server.
        var home = _accountService.GetHomeServerInstanceId().ToString(CultureInfo.InvariantCulture);
        var request = CreateRequest<GetRequest>(Fill(path, _productCode, home, record.UserId, _accountService.GetMasterSessionId(),
            _accountService.GetInstanceAccountId()), path, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.Unspecified);
        record.SetFetchStatus(DataStatus.Loading);
        Query(request, new CallbackContainer<PlayerStats?>(record.Take, _ => record.Take(null)), () => EventBatch.Take(ref _answer), errorHandling: CallbackErrorHandling.Ignore);
    }
}
