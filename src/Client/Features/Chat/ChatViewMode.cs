/*
 * Decides whether OpenChannel changes the frame's section or enters it directly.
 */
namespace Vantro.Orvex.Chat;

public enum ChatViewMode
{
    Fullscreen, Side
}
