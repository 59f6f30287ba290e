/*
 * Tells the shared start-up in ServerInitialiser what is particular to the platform: its services
 * by name, the namespace of its parsers, the root and error parsers, and the constructor arguments
 * for each service.
 */
using System;
using System.Linq;
using ErrorParser = Vantro.OrvexPlatform.Parsers.ErrorParser;
using RootResponseParser = Vantro.OrvexPlatform.Parsers.RootResponseParser;

namespace Vantro.OrvexPlatform;

public class PlatformInitialiser : ServerInitialiser
{
    readonly string _productCode;
    readonly IGenericSerializer _serializer = new JsonNetGenericSerializer();

    public PlatformInitialiser(string productCode) => _productCode = productCode;

    /// <summary>
    /// Taken from a type that lives there, so it follows when the parsers' namespace is renamed.
    /// </summary>
    protected override string? ParserNamespace => typeof(ErrorParser).Namespace;

    protected override string[] ServiceNames { get; } =
    [
        "PlatformSettingsService", "AccountService", "GatewayService", "TranslationService", "ShopService", "LeaderboardService",
        "TournamentService", "PlatformRealtimeService", "ChatService", "AlliancePlatformService", "PlatformLoggingService",
        "PlayerStatsService", "GameNewsService", "PlayerLifeCycleService", "CloudStorageService", "PlatformUserProfileService",
        "MinigamesService",
    ];

    public override void RegisterParsers(ServerContext context)
    {
        context.Internals.Parsers.SetRootParser(new RootResponseParser(context.Internals.DateTimeFactory));
        context.Internals.Parsers.SetErrorParser(new ErrorParser());
        base.RegisterParsers(context);
    }

    /// <summary>Each service asks for the product code and the serializer, or not.</summary>
    protected override object[] ArgumentsFor(Type service, ServerContext context)
    {
        // The list is cut to the constructor's length, so its order counts: one parameter gets the
        // context, two also the product code, three also the serializer. Single throws unless the
        // service has exactly one public constructor.
        object[] all = [context, _productCode, _serializer];
        return all.Take(service.GetConstructors().Single().GetParameters().Length).ToArray();
    }
}
