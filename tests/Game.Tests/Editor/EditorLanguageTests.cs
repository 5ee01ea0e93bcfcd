/*
 * Clicks through the menu, the editor and its dialogs in each language of AllLanguages, in a
 * window of 1024 by 768, and fails at the first click that leaves cut text.
 */
using Brimquaver.Tests;

namespace Brimquaver.Editor.Tests;

public sealed class EditorLanguageTests
{
    [Theory]
    [ClassData(typeof(AllLanguages))]
    public void NoTextIsCutInTheNarrowestWindow(string language)
    {
        using HeadlessGame game = HeadlessGame.InMenu(language);
        game.Host.Resize(1024, 768);
        game.Play(1);
        ClickAndCheck("Document", "Duplicate", "Trash");
        game.OpenEditor(World.Type.FROZEN_FRENZY);
        game.Place(G.lang.editorEnemies, "Ancient Warrior", new Vector2(-5f, 0f));
        ClickAndCheck("Play");
        game.Place(G.lang.editorEnemies, "Portal", Vector2.Zero);
        ClickAndCheck(G.lang.editorPhases, "Clock", G.lang.editorCancel, "Witch", "Ancient Warrior", "OK", "OK");
        ClickAndCheck(G.lang.editorActions, "Plus", "Target: SELF", "Target: TRIGGER", "<not found>", G.lang.editorCancel, "OK", "Exit");

        void ClickAndCheck(params string[] captions)
        {
            // Checks after each click, since the next one may close the window that holds the cut
            // text; the short play lets a new window settle first.
            foreach (string caption in captions)
            {
                game.Click(caption);
                game.Play(0.3);
                Assert.Empty(game.CutTexts);
            }
        }
    }
}
