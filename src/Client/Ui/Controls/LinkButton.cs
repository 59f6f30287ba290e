namespace Vantro.Client.UI;

/// <summary>Leads where a link leads.</summary>
public class LinkButton : Behaviour
{
    [Stored] string _link = "";

    public void Follow() => OrvexApp.Follow(_link);
}
