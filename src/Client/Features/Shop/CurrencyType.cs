using Vantro.Client.Core;

namespace Vantro.Orvex.Shop;

[NotBuilt]
public enum CurrencyType
{
    Unknown = -1, None, Virtual, Premium, Ad
}
