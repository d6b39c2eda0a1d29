/*
 * Checks which characters and skins the purchase services count as the player's. The services and
 * the repository are the game's own, and only the API client below them is replaced by Answers. A
 * test puts an answer into Next, causes a refresh by a message or a direct call, and then reads
 * the services. The container is shared by the whole program, so it is emptied before the
 * registrations and again at the end. The rig moves the time between attempts and holds the logged
 * errors that a test has to expect.
 */
using Solvira.ApiTypes.Status;
using Solvira.Core;
using Solvira.Core.Messages.Auth;
using Solvira.Core.Messages.Character;
using Solvira.Core.Messages.Story;
using Solvira.Net;
using Solvira.Store;
using Solvira.Testing;

namespace Solvira.Game.Tests.Home;

public sealed class OwnershipTests : IDisposable
{
    /// <summary>
    /// Thrown by the client and looked for again in the log, which proves that the cause of a
    /// failed attempt is written down.
    /// </summary>
    private const string Failure = "No answer.";

    private readonly Rig _rig = new();
    private readonly Answers _server = new();

    public OwnershipTests()
    {
        DiContainer.Clear();
        DiContainer.RegisterInterfacesFor<MessageBus>().AsSingleton();
        // Registered as an instance, so that the services talk to the very object whose Next and
        // Asked the tests use.
        DiContainer.Register<IApiClient, Answers>().AsSingleton(_server);
        DiContainer.RegisterInterfacesFor<ApiRepository>().AsSingleton();
        DiContainer.RegisterInterfacesFor<PurchaseCharacterService>().AsSingleton();
        DiContainer.RegisterInterfacesFor<PurchaseCharacterSkinService>().AsSingleton();
    }

    private static IPurchaseCharacterService Characters => DiContainer.Get<IPurchaseCharacterService>()!;

    private static IPurchaseCharacterSkinService Skins => DiContainer.Get<IPurchaseCharacterSkinService>()!;

    public void Dispose()
    {
        DiContainer.Clear();
        _rig.Dispose();
    }

    [Fact]
    public void Characters_belong_to_the_player_as_the_server_says()
    {
        // Before the first sign-in nobody belongs to the player, not even those who come without a
        // purchase.
        Assert.False(Characters.IsAvailable("ethan"));

        // With no answer from the server the four who need no purchase are still there.
        _server.Next = null;
        SignIn();
        Assert.Equal(["ethan", "zeki", "diego", "momo"], Characters.AvailableCharacterIds);

        _server.Next = new PurchasedCharactersResponse { character_ids = ["master", "vive8zo"] };
        SignIn();
        Assert.Equal(["ethan", "zeki", "diego", "momo", "master", "vive8zo"], Characters.AvailableCharacterIds);
        // This list has an order of its own: the server named master first, and here vive8zo
        // leads.
        Assert.Equal(["vive8zo", "master"], Characters.PurchasedPaidCharacterIds);

        // A failed refresh must not take away what an earlier one brought: four and two are still
        // six.
        _server.Next = null;
        SignIn();
        Assert.True(Characters.IsAvailable("master"));
        Assert.Equal(6, Characters.AvailableCharacterIds.Count);
    }

    [Fact]
    public void Whoever_joins_the_player_is_announced_at_once()
    {
        List<string> joined = [];
        Assert.False(Characters.IsAvailable("master"));
        _server.Next = new PurchasedCharactersResponse { character_ids = ["vive8zo"] };
        SignIn();
        // Added after the first sign-in, so only what the second answer brings can be heard. That
        // answer repeats vive8zo, who is already known, and so master alone is announced.
        DiContainer.Get<IMessageBus>()!.AddListener<PurchaseCharacterMessage>(message => joined.Add(message.CharacterId));
        _server.Next = new PurchasedCharactersResponse { character_ids = ["vive8zo", "master"] };
        // A completed main quest group makes the service ask again, without another sign-in.
        _rig.InFrame(static () => DiContainer.Get<IMessageBus>()!.Fire(new StoryQuestMainGroupCompleteMessage()));
        Assert.Equal(["master"], joined);
    }

    /// <summary>
    /// A row holds what was bought, a skin that comes with it, products that then count as bought,
    /// and one that does not. Buying f2604.all covers f2604.f4 and f2604.ena. The other way round,
    /// the four single r2608 products add up to r2608.f4 but not to r2608.all.
    /// </summary>
    [Theory]
    [InlineData("solvira.skins.f2604.all", "f2604.master", "solvira.skins.f2604.f4 solvira.skins.f2604.ena", "solvira.skins.h2610.ena")]
    [InlineData("solvira.skins.r2608.ethan solvira.skins.r2608.zeki solvira.skins.r2608.momo solvira.skins.r2608.diego", "r2608.momo", "solvira.skins.r2608.f4", "solvira.skins.r2608.all")]
    [InlineData("solvira.skins.xmas2025.all", "xmas2025.ena", "solvira.skins.xmas2025.ethan", "solvira.skins.c2601.ethan")]
    public void Skins_count_as_owned_however_they_came(string products, string skin, string owned, string missing)
    {
        _server.Next = new PurchasedCharacterSkinsResponse { product_ids = [.. products.Split(' ')] };
        Assert.True(_rig.Await(Skins.RefreshPurchasedSkinList));
        Assert.True(Skins.IsAvailable(skin));
        Assert.All(owned.Split(' '), product => Assert.True(Skins.IsPurchased(product)));
        Assert.False(Skins.IsPurchased(missing));
        // A product that the game does not know is simply not owned, and asking for it does not
        // throw.
        Assert.False(Skins.IsPurchased("solvira.skins.unknown.ethan"));
    }

    [Fact]
    public void The_list_of_skins_is_asked_for_again_with_growing_patience()
    {
        _server.Next = null;
        Task<bool>? loading = null;
        // The task is kept and not awaited here, because its pauses end only when the rig moves
        // the time.
        _rig.InFrame(() => loading = Skins.LoadPurchasedSkinList());
        Assert.Equal(1, _server.Asked);
        _rig.Advance(2.1);
        Assert.Equal(2, _server.Asked);
        // The pauses double. The second question comes after 2 seconds and the third 4 seconds
        // later, at 6: at 5.9 there are still two, at 6.2 there are three.
        _rig.Advance(3.8);
        Assert.Equal(2, _server.Asked);
        _rig.Advance(.3);
        Assert.Equal(3, _server.Asked);

        // Set during the pause of 8 seconds, so the fourth question is the first to be answered.
        _server.Next = new PurchasedCharacterSkinsResponse { product_ids = ["solvira.skins.unknown.all", "solvira.skins.v2602.zeki"] };
        _rig.Advance(8.1);
        Assert.True(_rig.Await(() => loading!));
        // The unknown product is logged and passed over, and the known one beside it still counts.
        Assert.Equal(["v2602.zeki"], Skins.AvailableSkinIds);
        _rig.ExpectErrors("(attempt 1): " + Failure, "(attempt 2)", "(attempt 3)", "'solvira.skins.unknown.all' not found");

        // An answer without a list is no answer, and what was known stays.
        _server.Next = new PurchasedCharacterSkinsResponse();
        Assert.False(_rig.Await(Skins.RefreshPurchasedSkinList));
        Assert.True(Skins.IsAvailable("v2602.zeki"));
        _rig.ExpectErrors("empty_response");
    }

    [Fact]
    public void Every_skin_of_an_event_is_offered_alone_or_together()
    {
        // Next is still null in this test, so none of this may depend on an answer from the
        // server.
        Assert.Equal(6, Skins.GetThumbnailProducts(EventStoryType.HappyHalloween2610).Count);
        Assert.Equal("xmas_2025_tree", Skins.GetProducts(EventStoryType.Xmas2025)!.EmptyPlaceHolder);
        Assert.Equal("f2604.ethan f2604.zeki f2604.momo f2604.diego f2604.ena f2604.master", string.Join(' ', Skins.GetBannerProducts(EventStoryType.FlowerDays2604)[1].SkinIds));
        // An event without skins gives an empty list and not null.
        Assert.Empty(Skins.GetBannerProducts(EventStoryType.None));
    }

    private void SignIn() => _rig.Do(() => DiContainer.Get<IMessageBus>()!.Fire(new AuthSignInEvent()));

    /// <summary>Answers every question with the same, or not at all.</summary>
    private sealed class Answers : IApiClient
    {
        /// <summary>
        /// Has to be of the type that is asked for. Null or an answer of another type counts as no
        /// answer.
        /// </summary>
        public object? Next { get; set; }

        /// <summary>
        /// Counts failed questions too, which is how the retries are observed.
        /// </summary>
        public int Asked { get; private set; }

        public Task<T?> Get<T>(string path)
        {
            Asked++;
            // The failure comes as a failed task and not as an exception from the call itself, as
            // it would from a real request.
            return Next is T answer ? Task.FromResult<T?>(answer) : Task.FromException<T?>(new HttpRequestException(Failure));
        }

        /// <summary>
        /// The services need only Get in these tests, so the other members throw instead of making
        /// up a result.
        /// </summary>
        public string GetUserId() => throw new NotSupportedException();

        public ServerSocket CreateWebSocket(string path) => throw new NotSupportedException();

        public Task Post(string path) => throw new NotSupportedException();

        public Task<T?> Post<T>(string path) => throw new NotSupportedException();

        public Task Post<T>(string path, T body) => throw new NotSupportedException();

        public Task<TAnswer?> Post<TAnswer, T>(string path, T body, int timeoutSeconds = 0) => throw new NotSupportedException();

        public Task Delete(string path) => throw new NotSupportedException();
    }
}
