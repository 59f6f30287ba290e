namespace Vantro.OrvexServer.Models;

public interface IStatusCountersOwner
{
    bool TryGetStatusCounter(long id, out long counterValue);
}
