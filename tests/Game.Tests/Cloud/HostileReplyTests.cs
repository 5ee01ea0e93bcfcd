/*
 * Plays 1000 seeded rounds in which a game receives damaged replies. ScriptedCloud records each
 * request, a real CloudService computes the proper reply, and Corrupt damages it before the game
 * gets it. A round covers one account reply and one transaction reply, then checks that the
 * account is not stuck, no currency is negative and the libraries can load their own data.
 */
using Brimquaver.State.Tests;
using System.Text;

namespace Brimquaver.Cloud.Tests;

/// <summary>Fuzzes the game with corrupted versions of real server replies.</summary>
public sealed class HostileReplyTests
{
    static readonly string[] Fragments = ["", "{}", "[]", "null", "\"x\"", "-1", "99999999999999999999", "1e99", "true", ",", "\"", "}", ":", "\u0000"];

    [Fact]
    public void CorruptRepliesNeitherBreakTheSaveNorHangTheAccount()
    {
        for (int seed = 0; seed < 1000; seed++)
        {
            // All damage in a round comes from this generator, so a failing seed can be replayed
            // alone.
            Random random = new(seed);
            ScriptedCloud cloud = new();
            using LibraryGame game = new(cloud: cloud);
            CloudService server = new(new DataFolder("server", new MemoryFiles()), () => LibData.GetLibs().Select(ToView));
            game.Boot();
            Account.I.LoadAccount(tutorialShield: 1);
            Reply(CloudFunction.Account);
            new Transaction(Transaction.ID.ADVENTURE_BEGIN).Save();
            new Transaction(Transaction.ID.REFRESH_ALL).PushNow();
            Reply(CloudFunction.Transactions);

            Assert.NotEqual(Account.StatusType.LOADING, Account.I.Status);
            Assert.All(Enum.GetValues<LibCurrency.Type>(), type => Assert.True((LibCurrency.I.Get(type)?.Value ?? 0) >= 0));
            Assert.All(game.Log, line => Assert.Contains("must be a JSON object", line));
            // Any data that was accepted must load again from the save.
            Assert.All(LibData.GetLibs(), static lib => lib.LoadData());

            void Reply(string function)
            {
                // The newest request is answered here, while ScriptedCloud completes the oldest
                // pending one. They match only as long as one request is pending at a time.
                string reply = server.Handle(function, cloud.Requests[^1].ToString()).Text;
                // One reply in four is marked as failed, whatever its text.
                cloud.Reply(random.Next(4) > 0, Corrupt(reply, random));
                game.RunFrames(2);
            }
        }
    }

    static LibraryView ToView(LibData lib) => new(lib.Id, lib.GetRawData(), lib.IsLost);

    static string Corrupt(string reply, Random random)
    {
        StringBuilder text = new(reply);
        // Makes zero to two edits, so about a third of the replies arrive intact.
        for (int edits = random.Next(3); edits > 0; edits--)
        {
            int place = random.Next(text.Length);
            // The cut is capped at the end of the text: at place 8 of 10 characters, a draw of 11
            // removes 2.
            text.Remove(place, Math.Min(random.Next(12), text.Length - place)).Insert(place, Fragments[random.Next(Fragments.Length)]);
        }
        return text.ToString();
    }
}
