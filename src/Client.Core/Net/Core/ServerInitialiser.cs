using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Networking.Core;

/// <summary>
/// Gives a server its parsers and services, which are found by their type. Services are ticked in the order of
/// their names here, those without a place after them.
/// </summary>
public abstract class ServerInitialiser : ContextInitialiser
{
    const string WhileMade = "while it was made";

    static readonly Type[] ClientTypes = typeof(ServerInitialiser).Assembly.GetTypes();

    readonly List<GSService> _services = new();

    /// <summary>Where the server's parsers live.</summary>
    protected abstract string? ParserNamespace { get; }

    /// <summary>Services that have a place in the order. One whose class isn't there yet is left out.</summary>
    protected abstract string[] ServiceNames { get; }

    /// <summary>The services of this server, which live in its own namespace or below unless they are named.</summary>
    public IEnumerable<Type> ServiceTypes => ClientTypes
        .Where(type => IsReady(type, typeof(GSService)) &&
            (ServiceNames.Contains(type.Name) || $"{type.Namespace}.".StartsWith($"{GetType().Namespace}.", StringComparison.Ordinal)))
        .OrderBy(type => Array.IndexOf(ServiceNames, type.Name) is >= 0 and var place ? place : int.MaxValue)
        .ThenBy(type => type.Name, StringComparer.Ordinal);

    public virtual void RegisterParsers(ServerContext context)
    {
        // The namespace last: the runtime finds out the first one of each type, which took a whole frame's time for all.
        OneByOne.Do(ClientTypes.Where(type => IsReady(type, typeof(BaseModelParser)) && type.Namespace == ParserNamespace), WhileMade, type =>
        {
            if (Activator.CreateInstance(type, context.Internals.DateTimeFactory) is not BaseModelParser { Key: { } key } parser)
                return;
            // Named after itself, not after a key of replies: it reads whole ones, for the requests that name it.
            if (key.EndsWith("parser", StringComparison.OrdinalIgnoreCase))
                context.Internals.Parsers.RegisterOverrideParser(parser);
            else
                context.Internals.Parsers.RegisterParser(parser);
        });
    }

    public void RegisterServices(ServerContext context)
    {
        OneByOne.Do(ServiceTypes, WhileMade, type =>
        {
            if (Activator.CreateInstance(type, ArgumentsFor(type, context)) is not GSService service)
                return;
            _services.Add(service);
            context.Api.Services.RegisterService(type, service);
            if (type.GetInterface("I" + type.Name) is { } contract)
                context.Api.Services.RegisterService(contract, service);
        });
    }

    public void RegisterEvents(ServerContext context) =>
        OneByOne.Do(_services, "when it began to listen", service => service.RegisterEventsInternal(context));

    public void RegisterModelPools(ServerContext context)
    {
    }

    protected virtual object[] ArgumentsFor(Type service, ServerContext context) => [context];

    static bool IsReady(Type type, Type kind) => !type.IsAbstract && kind.IsAssignableFrom(type);
}
