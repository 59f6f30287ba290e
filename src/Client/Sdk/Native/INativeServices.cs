/*
 * Lets callers reach these system calls without depending on NativeServices itself.
 */
namespace Halvane;

public interface INativeServices
{
    void Crash();
    void NotifyHalvanePlatformReady();
    void RequestAppReview();
}
