/*
 * Turns a status counter into the message form that a fleet keeps.
 */
namespace Vantro.OrvexServer.Models;

public partial struct StatusCounterJSON
{
    public StatusCounter ToStatusCounter() => new StatusCounter { StatusId = StatusId, Counter = Counter };
}
