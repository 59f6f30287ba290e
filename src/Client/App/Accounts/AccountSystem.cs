namespace Vantro.Client.Core;

[NotBuilt]
public class AccountSystem
{
    public bool Ready => false;
}
