using Vantro.Client.Core;

namespace Halvane;

[NotBuilt]
public class CustomerSupportApi
{
    /// <summary>Whether there is somebody to ask.</summary>
    public bool IsAvailable => false;

    public void ShowHelp()
    {
    }
}
