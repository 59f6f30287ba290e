namespace Vantro.Client.DeepLinking;

/// <summary>Lets the player write to those who help.</summary>
public class ShowHelpTicketDeepLink : ShowHelpDeepLink
{
    public override bool Trigger(object? parameter)
    {
        Support?.StartSupportConversation();
        return true;
    }
}
