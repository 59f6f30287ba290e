using Vantro.Client.Core;

namespace Halvane;

[NotBuilt]
public static class CustomerSupportPackage
{
    public static CustomerSupportApi CustomerSupportApi { get; } = new();
}
