namespace Halvane;

public class StoreProvider
{
    public string Store { get; } = NativeInfo.GetUlmoraStore().ToString();
}
