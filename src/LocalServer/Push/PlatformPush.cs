using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Push;

/// <summary>The platform's push channel: chat lines as JSON, anything else as a protobuf reply.</summary>
internal sealed class PlatformPush(Database database) : Listeners(database);
