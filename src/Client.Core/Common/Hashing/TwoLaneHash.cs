namespace Vantro.Client.Utils;

/// <summary>A hash that is the same on every device and in every run: files on disk are named by it.</summary>
public static class TwoLaneHash
{
    public static int Of(string text)
    {
        unchecked
        {
            int first = 5381, second = 5381;
            for (int i = 0; i < text.Length && text[i] != 0; i += 2)
            {
                first = first * 33 ^ text[i];
                if (i + 1 == text.Length || text[i + 1] == 0)
                    break;
                second = second * 33 ^ text[i + 1];
            }
            return first + second * 1566083941;
        }
    }
}
