#nullable enable
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ServerClash;

/// <summary>Marks who comes from the other server while two of them clash.</summary>
[NotBuilt]
public class ServerRivalWidget : Widget<UserProfile>;
