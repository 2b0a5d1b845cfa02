@echo off
rem Starts the game. 'play --help' lists what it understands.
setlocal
cd /d "%~dp0"
call tools\setup.cmd || exit /b 1

rem Builds unless nothing has changed since the last time.
set game=artifacts\bin\Desktop\release\Desktop.dll
set stamp=artifacts\play.stamp
if not exist %game% goto build
powershell -NoProfile -Command "exit [int][bool](Get-ChildItem src, tools, content, Directory.*, global.json -Recurse | Where-Object LastWriteTime -gt (Get-Item %stamp% -ErrorAction Ignore).LastWriteTime | Select-Object -First 1)" && goto start

:build
echo Building the game; the first time takes about a minute.
if not exist artifacts mkdir artifacts
type nul > %stamp%.begun
dotnet msbuild src\Desktop\Desktop.csproj -restore -property:Configuration=Release -nologo -verbosity:minimal || exit /b 1
move /y %stamp%.begun %stamp% > nul

:start
dotnet %game% %*
