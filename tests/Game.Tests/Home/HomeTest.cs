using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Story;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Story;
using Solvira.Home;
using Solvira.Store;

namespace Solvira.Game.Tests.Home;

/// <summary>A player on the home screen, who has to fetch something before the story goes on.</summary>
public abstract class HomeTest : StoryTest
{
    /// <summary>Somewhere on the character where nothing else is.</summary>
    protected static readonly Vector2 Body = new(560, 1000);

    protected HomeTest()
    {
        // What is offered in the first days would open by itself.
        Get<SpecialPackageModel>().SetPackages([]);
        // Whoever has been here today is not welcomed again.
        Rig.InFrame(() => Get<ILoginRewardsService>().SetLoginRewards(new() { last_login_reward_no = 1, last_login_reward_date = $"{Rig.Clock.Now:yyyy-MM-dd}" }));
        GoTo(StoryPoint.Before("story_01_003") with { Quests = [] });
        Arrive();
    }

    protected HomeUIController Home => Rig.Stage.Root.GetBelow<HomeUIController>()!;

    /// <summary>Comes to the home screen from elsewhere, and waits until it answers.</summary>
    protected void Arrive()
    {
        Rig.Do(() => Rig.Stage.Scenes.Open(new Node("Title")));
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.Home));
        Rig.Until(() => Rig.Stage.Root.GetBelow<Life>() != null);
        Rig.Advance(1);
    }
}
