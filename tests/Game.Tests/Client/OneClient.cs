using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The client's hub and events are static, so its tests run one after another.</summary>
[CollectionDefinition("one client", DisableParallelization = true)]
public sealed class OneClient;
