using System.Collections.Generic;
using Google.Protobuf;
using Vantro.Platform.Models;
using Type = Vantro.Platform.Models.EntityGroup.Types.Type;
using Events = Vantro.OrvexPlatform.Models.Events;

namespace Vantro.Client.TrafficInspector;

/// <summary>Which message each kind of record of the platform holds.</summary>
public static class PlatformProtobufParser
{
    static readonly Dictionary<Type, MessageParser> Parsers = new()
    {
        [Type.StaticTranslations] = TranslationsContainer.Parser,
        [Type.DynamicTranslations] = TranslationsContainer.Parser,
        [Type.StoreOffers] = Bundles.Parser,
        [Type.TournamentBundles] = Bundles.Parser,
        [Type.EventRanking] = EventRanking.Parser,
        [Type.EventsModel] = Events.Parser,
        [Type.LeaderboardRanking] = EventRanking.Parser,
        [Type.LeaderboardsModel] = Events.Parser,
        [Type.EventNotification] = Notifications.Parser,
        [Type.PlayerStats] = PlayerStats.Parser,
        [Type.GameNews] = GameNewsHolder.Parser,
        [Type.FileSignedUrls] = FileSignedURLsHolder.Parser,
        [Type.GameInfo] = ProductInfoHolder.Parser,
        [Type.PlayerProfiles] = PlatformUserProfileResponse.Parser,
        [Type.PlayerlifecycleNotification] = Notifications.Parser,
        [Type.MinigamesList] = MinigameHolder.Parser,
    };

    /// <inheritdoc cref="RecordParsers.Parse"/>
    public static IMessage? ParsePlatformCarrierObject(Type type, ByteString byteString) => Parsers.Parse(type, byteString);
}
