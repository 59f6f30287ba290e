namespace Vantro.Client.Core;

[NotBuilt]
public class AccountSystem
{
    public bool Ready => false;
    public int ServerInstanceId { get => -1; set { } }
}
