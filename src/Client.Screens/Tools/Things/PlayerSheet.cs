/*
 * Makes one set of invented player profiles from the avatar and frame tables and gives it to two
 * lists, of which ShowPortraits shows one and hides the other.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>A hundred players in a list, each with another portrait and frame, and the same ones without.</summary>
public sealed class PlayerSheet : Behaviour
{
    const int Players = 100;

    [Stored] BaseListContainer _players;
    [Stored] BaseListContainer _names;

    public void ShowPortraits(bool shown)
    {
        _players.SceneObject.SetActive(shown);
        _names.SceneObject.SetActive(!shown);
    }

    protected override void OnStarted()
    {
        var (avatars, frames) = (AllOf(CosmeticType.Avatar), AllOf(CosmeticType.Frame));
        // Without avatars the range is empty, so the remainder by avatars.Count is never taken.
        var players = Enumerable.Range(0, avatars.Count == 0 ? 0 : Players).Select(i =>
        {
            // Levels stay within 1 to 40: for i = 6, 42 % 40 + 1 gives 3.
            var player = new UserProfile { UserId = $"sheet_{i}", Name = $"Commander {i + 1}", Level = 1 + i * 7 % 40, ProfileType = UserProfileDataType.OtherPlayer };
            // The avatar changes with each player, the frame after every third, so the pairs vary.
            player.SetAvatarAndFrame(avatars[i % avatars.Count], frames[i / 3 % frames.Count]);
            player.SetFetchStatus(DataStatus.Done);
            return player;
        }).ToList();
        _players.ClearAndGenerateContents(null, players);
        _names.ClearAndGenerateContents(null, players);
        ShowPortraits(true);
    }

    static List<Cosmetic> AllOf(CosmeticType type) => [.. (SpecManager.Instance.GetCosmetics() ?? []).Where(cosmetic => cosmetic.Type == type)];
}
