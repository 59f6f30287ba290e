/*
 * Starts the timed flush and lets others hold it back.
 */
namespace Halvane;

public interface IAutomaticFlushService
{
    bool AllowAutoFlush { set; }
    void Start();
}
