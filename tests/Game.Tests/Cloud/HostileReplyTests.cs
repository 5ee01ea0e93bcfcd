using Brimquaver.State.Tests;
using System.Text;

namespace Brimquaver.Cloud.Tests;

/// <summary>Replies of a real server that something on the way has spoiled.</summary>
public sealed class HostileReplyTests
{
    static readonly string[] Spoils = ["", "{}", "[]", "null", "\"x\"", "-1", "99999999999999999999", "1e99", "true", ",", "\"", "}", ":", "\u0000"];

    [Fact]
    public void NoReplyHurtsThePlayerOrLocksTheGame()
    {
        for (int seed = 0; seed < 1000; seed++)
        {
            Random random = new(seed);
            ScriptedCloud cloud = new();
            using TestGame game = new(cloud: cloud);
            CloudService server = new(new DataFolder("server", new MemoryFiles()), () => LibData.GetLibs().Select(Look));
            game.Boot();
            Account.I.LoadAccount(tutorialShield: 1);
            Answer(CloudFunction.Account);
            new Transaction(Transaction.ID.ADVENTURE_BEGIN).Save();
            new Transaction(Transaction.ID.REFRESH_ALL).PushNow();
            Answer(CloudFunction.Transactions);

            Assert.NotEqual(Account.StatusType.LOADING, Account.I.Status);
            Assert.All(Enum.GetValues<LibCurrency.Type>(), type => Assert.True((LibCurrency.I.Get(type)?.Value ?? 0) >= 0));
            Assert.All(game.Log, line => Assert.Contains("must be a JSON object", line));
            // Whatever has come in can be saved and read again.
            Assert.All(LibData.GetLibs(), static lib => lib.LoadData());

            void Answer(string function)
            {
                string reply = server.Handle(function, cloud.Requests[^1].ToString()).Text;
                cloud.Reply(random.Next(4) > 0, Spoil(reply, random));
                game.RunFrames(2);
            }
        }
    }

    static LibraryView Look(LibData lib) => new(lib.Id, lib.GetRawData(), lib.IsLost);

    static string Spoil(string reply, Random random)
    {
        StringBuilder text = new(reply);
        for (int spoils = random.Next(3); spoils > 0; spoils--)
        {
            int place = random.Next(text.Length);
            text.Remove(place, Math.Min(random.Next(12), text.Length - place)).Insert(place, Spoils[random.Next(Spoils.Length)]);
        }
        return text.ToString();
    }
}
