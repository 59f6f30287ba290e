namespace Vantro.Orvex.Chat;

public enum ChatChannelCategory
{
    None = -1, Global, Alliance, Private, Private_Message, Block
}
