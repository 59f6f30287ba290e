/*
 * Values are bit positions in ChatEventContainer's int, so keep them below 32.
 */
namespace Vantro.OrvexServer.Models;

public enum ChatEventType
{
    Report, Chat, Block, NewMessage, Unblock
}
