using Vantro.Client.Core;

namespace Halvane;

[NotBuilt]
public class CustomerSupportApi
{
    public void ShowHelp()
    {
    }
}
