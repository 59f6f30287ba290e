/*
 * Gives access to the PipManager, which only Hub itself can set.
 */
namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static PipManager PipManager { get => Late.Of(field); private set; }
}
