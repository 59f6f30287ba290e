namespace Vantro.OrvexServer.Models;

public enum MessageType
{
    Text, Bookmark
}
